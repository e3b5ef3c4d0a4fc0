/*
 * Shows a short introduction and two links, to the privacy policy and the terms of service. Both
 * come from one list of page names, and each name selects the visible text, the label for screen
 * readers and the page that openLegalPage opens. Adding a page therefore means adding its two
 * texts as well.
 */
import ExternalLink from 'lucide-react-native/icons/external-link';
import { Pressable, StyleSheet, View } from 'react-native';
import { DynamicText } from '@/theme/DynamicText';
import { useSurfaceTypography } from '@/theme/useSurfaceTypography';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { openLegalPage } from './LegalLine';
import { night } from './nightColors';
import { useAIConsentCopy } from './useAIConsent';

/** Where the user can read on before answering. */
export function ConsentLinks() {
  const { text } = useAIConsentCopy();
  const typography = useSurfaceTypography(textStyles);
  // `reading.row` is given to each link as well as the text style to the introduction, so the icon
  // follows the reading direction.
  const reading = useReadingDirection();
  return (
    <View style={styles.links}>
      <DynamicText style={[typography.intro, reading.text]}>{text('legal.intro')}</DynamicText>
      {(['privacy', 'terms'] as const).map((page) => (
        <Pressable
          key={page}
          role="link"
          aria-label={text(`a11y.${page}`)}
          onPress={() => openLegalPage(page)}
          style={({ pressed }) => [styles.link, reading.row, pressed && styles.pressed]}
        >
          <DynamicText style={typography.link}>{text(`legal.${page}`)}</DynamicText>
          <ExternalLink size={16} color={night.quietInk} />
        </Pressable>
      ))}
    </View>
  );
}

/**
 * `flexShrink` makes a long link text wrap instead of pushing the icon out of the row.
 */
const textStyles = {
  intro: { fontSize: 13, lineHeight: 18, color: night.quietInk },
  link: { flexShrink: 1, fontSize: 14, fontWeight: '500', color: night.ink },
} as const;

/**
 * `minHeight` keeps a link easy to tap yet lets it grow when larger text wraps.
 */
const styles = StyleSheet.create({
  links: { gap: 8 },
  link: {
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    paddingHorizontal: 14,
    paddingVertical: 12,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: night.line,
    backgroundColor: night.card,
  },
  pressed: { opacity: 0.7 },
});
