import ExternalLink from 'lucide-react-native/icons/external-link';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { openLegalPage } from '../LegalLine';
import { consentColors } from './consentColors';
import { useAIConsentCopy } from './useAIConsent';

/** The AI consent screen's links to the privacy policy and the terms. */
export function ConsentLinks() {
  const { text } = useAIConsentCopy();
  const reading = useReadingDirection();
  return (
    <View style={styles.links}>
      <Text size={13} lineHeight={18} color={consentColors.detail} align="start">
        {text('legal.intro')}
      </Text>
      {(['privacy', 'terms'] as const).map((page) => (
        <Pressable
          key={page}
          role="link"
          accessibilityLabel={text(`a11y.${page}`)}
          onPress={() => openLegalPage(page)}
          style={[styles.link, reading.row]}
        >
          <Text style={textStyles.link}>{text(`legal.${page}`)}</Text>
          <ExternalLink size={16} color={consentColors.detail} />
        </Pressable>
      ))}
    </View>
  );
}

const textStyles = {
  link: { flexShrink: 1, fontSize: 14, fontWeight: '500', color: consentColors.label },
} as const;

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
    borderColor: consentColors.border,
    backgroundColor: consentColors.card,
  },
});
