import ExternalLink from 'lucide-react-native/icons/external-link';
import Globe from 'lucide-react-native/icons/globe';
import { Pressable, StyleSheet } from 'react-native';
import { openLinkedImage } from '@/chat/messages/data/imageActions';
import type { ShownImage } from '@/chat/messages/data/imageFiles';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { DynamicText } from '@/theme/DynamicText';
import { useTheme } from '@/theme/ThemeProvider';

type UnavailableImageProps = { image: ShownImage; domain: string | null };

/** Names the site of an image that didn't load, and leads there. */
export function UnavailableImage({ image, domain }: UnavailableImageProps) {
  const { colors, fontFamily, fontScale } = useTheme();
  const { locale } = useLocalization();
  const copy = getChatSecondaryCopy(locale);

  return (
    <Pressable
      role="link"
      onPress={() => openLinkedImage(image, copy)}
      style={({ pressed }) => [
        styles.row,
        { backgroundColor: colors.muted, borderColor: colors.border },
        pressed && styles.pressed,
      ]}
    >
      <Globe size={16} color={colors.mutedForeground} />
      <DynamicText
        numberOfLines={1}
        style={[
          styles.text,
          { color: colors.mutedForeground, fontFamily: fontFamily.medium, fontSize: 14 * fontScale },
        ]}
      >
        {domain ?? copy.text('media.generatedImage')}
      </DynamicText>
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
  pressed: { opacity: 0.7 },
});
