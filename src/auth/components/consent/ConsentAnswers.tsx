import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { backgroundGradient } from '@/theme/backgroundGradient';
import { withAlpha } from '@/theme/colors';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { LoginButton } from '../LoginButton';
import { night } from '../nightColors';
import { TextLink } from '../TextLink';
import { type AIConsent, useAIConsentCopy } from './useAIConsent';

/** Yes or no, always in reach below what is to be read. */
export function ConsentAnswers({ consent }: { consent: AIConsent }) {
  const { text } = useAIConsentCopy();
  const insets = useSafeAreaInsets();
  const pending = consent.progress?.outcome === 'pending' ? consent.progress.answer : null;
  return (
    <View style={[styles.bar, { paddingBottom: Math.max(insets.bottom, 12) }]}>
      <View style={[styles.fade, fade]} />
      <Failure consent={consent} />
      <LoginButton
        look="primary"
        label={text('cta.accept')}
        accessibilityLabel={text('a11y.accept')}
        busyLabel={text('a11y.submitting')}
        busy={pending === 'accept'}
        disabled={pending !== null}
        onPress={consent.accept}
      />
      <TextLink
        label={text(pending === 'decline' ? 'status.signingOut' : 'cta.decline')}
        accessibilityLabel={text(pending === 'decline' ? 'status.signingOut' : 'a11y.decline')}
        disabled={pending !== null}
        onPress={consent.decline}
      />
    </View>
  );
}

function Failure({ consent: { progress, give } }: { consent: AIConsent }) {
  const { text } = useAIConsentCopy();
  const reading = useReadingDirection();
  if (progress?.outcome !== 'failed') return null;

  return (
    <View style={[styles.failure, reading.row]}>
      <Text role="alert" aria-live="assertive" align="start" style={textStyles.message}>
        {text(progress.answer === 'accept' ? 'error.save' : 'error.signOut')}
      </Text>
      <Button
        variant="plain"
        label={text('error.retry')}
        accessibilityLabel={text('a11y.retry')}
        textSize={14}
        color={night.error}
        onPress={() => give(progress.answer)}
        style={styles.retry}
      />
    </View>
  );
}

const fade = backgroundGradient(`linear-gradient(${withAlpha(night.background, 0)}, ${night.background})`);

const textStyles = {
  message: { flex: 1, paddingVertical: 12, fontSize: 14, lineHeight: 20, color: night.error },
} as const;

const styles = StyleSheet.create({
  bar: {
    width: '100%',
    maxWidth: 560,
    alignSelf: 'center',
    gap: 4,
    paddingHorizontal: 20,
    backgroundColor: night.background,
  },
  fade: { position: 'absolute', bottom: '100%', left: 0, right: 0, height: 40, pointerEvents: 'none' },
  failure: {
    alignItems: 'center',
    marginBottom: 8,
    paddingStart: 16,
    borderRadius: 14,
    backgroundColor: night.errorSurface,
  },
  retry: { paddingHorizontal: 16 },
});
