import WifiOff from 'lucide-react-native/icons/wifi-off';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useNetworkStatus } from '@/services/useNetworkStatus';
import { useTheme } from '@/theme/ThemeProvider';
import { getMobileShellCopy } from '../shell.copy';

/** Pushes every screen down while the device has no connection. */
export function OfflineBanner() {
  const { isConnected } = useNetworkStatus();
  const { locale } = useLocalization();
  const { fontFamily } = useTheme();
  const insets = useSafeAreaInsets();
  if (isConnected) return null;

  return (
    <View role="status" style={[styles.strip, { paddingTop: insets.top + 6 }]}>
      <WifiOff size={14} color="#ffffff" />
      <Text style={[styles.text, { fontFamily: fontFamily.semiBold }]}>
        {getMobileShellCopy(locale).offline}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingBottom: 6,
    backgroundColor: '#DC2626',
  },
  text: { color: '#ffffff', fontSize: 13 },
});
