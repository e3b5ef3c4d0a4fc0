import { StyleSheet, View } from 'react-native';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { type AIConsent, useAIConsentCopy } from './useAIConsent';

/** The button only removes the message, so that the user can answer again. */
export function ConsentFailure({ consent: { progress, clearError } }: { consent: AIConsent }) {
  const { text } = useAIConsentCopy();
  const reading = useReadingDirection();
  if (progress?.outcome !== 'failed') return null;

  return (
    <View style={[styles.row, reading.row]}>
      <Text
        role="alert"
        aria-live="assertive"
        size={14}
        lineHeight={20}
        color="#fecdd3"
        align="start"
        style={styles.message}
      >
        {text(progress.answer === 'accept' ? 'error.save' : 'error.signOut')}
      </Text>
      <Button
        variant="plain"
        label={text('error.retry')}
        accessibilityLabel={text('a11y.retry')}
        textSize={14}
        color="#fda4af"
        onPress={clearError}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    alignItems: 'center',
    marginTop: 12,
    paddingStart: 14,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: 'rgba(251, 113, 133, 0.35)',
    backgroundColor: 'rgba(127, 29, 29, 0.28)',
  },
  message: { flex: 1, paddingVertical: 12 },
});
