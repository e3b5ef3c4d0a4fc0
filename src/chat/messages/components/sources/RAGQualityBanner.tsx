import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import { StyleSheet, View } from 'react-native';
import { getIosChatChromeCopy } from '@/i18n/chatChrome.copy';
import { useCopy } from '@/i18n/useCopy';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';

/** Tells that of the user's documents only their names and dates were found. */
export function RAGQualityBanner() {
  const { colors } = useTheme();
  const copy = useCopy(getIosChatChromeCopy);
  return (
    <View
      style={[
        styles.banner,
        { backgroundColor: withAlpha(colors.warning, 0.1), borderColor: withAlpha(colors.warning, 0.35) },
      ]}
    >
      <TriangleAlert size={16} color={colors.warning} style={styles.icon} />
      <Text size={13} lineHeight={18} style={styles.text}>
        {copy.ragMetadataOnly}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    gap: 10,
    borderWidth: 1,
    borderRadius: 12,
    paddingHorizontal: 12,
    paddingVertical: 10,
    marginTop: 12,
  },
  icon: { marginTop: 1 },
  text: { flex: 1 },
});
