import ExternalLink from 'lucide-react-native/icons/external-link';
import Globe from 'lucide-react-native/icons/globe';
import { StyleSheet } from 'react-native';
import { openLinkedImage } from '@/chat/messages/data/imageActions';
import type { ShownImage } from '@/chat/messages/data/imageFiles';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';

type UnavailableImageProps = { image: ShownImage; domain: string | null };

/** Names the site of an image that didn't load, and leads there. */
export function UnavailableImage({ image, domain }: UnavailableImageProps) {
  const { colors } = useTheme();
  const copy = useCopy(getChatSecondaryCopy);

  return (
    <Pressable
      role="link"
      onPress={() => openLinkedImage(image, copy)}
      style={[styles.row, { backgroundColor: colors.muted, borderColor: colors.border }]}
    >
      <Globe size={16} color={colors.mutedForeground} />
      <Text numberOfLines={1} size={14} weight="medium" color="mutedForeground" style={styles.text}>
        {domain ?? copy.text('media.generatedImage')}
      </Text>
      <ExternalLink size={14} color={colors.mutedForeground} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 48,
    marginVertical: 8,
    paddingHorizontal: 14,
    borderRadius: 12,
    borderWidth: StyleSheet.hairlineWidth,
  },
  text: { flex: 1 },
});
