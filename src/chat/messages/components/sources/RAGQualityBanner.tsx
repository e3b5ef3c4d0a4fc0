/*
 * Shows a fixed, translated warning in a tinted card beside an icon. It takes no props and checks
 * nothing itself, so the caller decides when it applies.
 */
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import { StyleSheet } from 'react-native';
import { getIosChatChromeCopy } from '@/i18n/chatChrome.copy';
import { useCopy } from '@/i18n/useCopy';
import { Card } from '@/ui/Card';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';

/** Warns that the search only found the names and dates of documents, not their content. */
export function RAGQualityBanner() {
  const { ragMetadataOnly } = useCopy(getIosChatChromeCopy);
  return (
    <Card tint="warning" style={styles.banner}>
      <Icon source={TriangleAlert} size={16} color="warning" />
      <Text size={13} lineHeight={18} style={styles.text}>
        {ragMetadataOnly}
      </Text>
    </Card>
  );
}

/**
 * The text takes the width left beside the icon, so a long translation wraps there instead of
 * running out of the card.
 */
const styles = StyleSheet.create({ banner: { flexDirection: 'row', marginTop: 12 }, text: { flex: 1 } });
