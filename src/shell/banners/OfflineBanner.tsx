import WifiOff from 'lucide-react-native/icons/wifi-off';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getMobileShellCopy } from '@/i18n/shell.copy';
import { useCopy } from '@/i18n/useCopy';
import { useNetworkStatus } from '@/services/useNetworkStatus';
import { Text } from '@/ui/controls/Text';

/** Shown while the device has no connection. It pushes every screen down. */
export function OfflineBanner() {
  const { isConnected } = useNetworkStatus();
  const copy = useCopy(getMobileShellCopy);
  const insets = useSafeAreaInsets();
  if (isConnected) return null;

  return (
    // The screens still leave room for the status bar. The strip covers that room, which would otherwise be empty.
    <View style={[styles.strip, { paddingTop: insets.top + 6, marginBottom: -insets.top }]}>
      <WifiOff size={14} color="#ffffff" />
      <Text role="status" size={13} weight="semiBold" color="#ffffff">
        {copy.offline}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  strip: {
    zIndex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingBottom: 6,
    backgroundColor: '#DC2626',
  },
});
