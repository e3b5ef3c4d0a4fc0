/*
 * Pins the accept and decline buttons to the bottom of the consent screen, over the text that
 * scrolls beneath. The consent object owns the progress and both actions, and this component only
 * works out which answer is pending. A pending answer disables both buttons, so the other one
 * can't be given meanwhile.
 */
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { backgroundGradient } from '@/theme/backgroundGradient';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { consentColors } from './consentColors';
import { type AIConsent, useAIConsentCopy } from './useAIConsent';

export function ConsentAnswers({ consent }: { consent: AIConsent }) {
  const { text } = useAIConsentCopy();
  const insets = useSafeAreaInsets();
  const { primary } = useTheme().colors;
  // Null when there is no progress or its outcome is anything but 'pending', which leaves both
  // buttons enabled.
  const pending = consent.progress?.outcome === 'pending' ? consent.progress.answer : null;
  // From nearly solid at the top left to 76% at the bottom right. It is built during the render
  // because the primary colour comes from the theme.
  const gradientColors = [0.98, 0.86, 0.76].map((opacity) => withAlpha(primary, opacity));
  // The fade comes first so that the buttons are drawn over it. Accept has a transparent fill to
  // let its gradient show, and a spinner replaces its content while pending. Decline has no
  // spinner, so its visible label changes to the sign-out status instead.
  return (
    <View style={[styles.bar, { paddingBottom: Math.max(insets.bottom, 16) }]}>
      <View style={[styles.fade, fade]} />
      <View style={styles.buttons}>
        <View style={styles.ground}>
          <Button
            label={text('cta.accept')}
            accessibilityLabel={text(pending === 'accept' ? 'a11y.submitting' : 'a11y.accept')}
            trailingIcon={ArrowRight}
            iconSize={18}
            textSize={17}
            weight="bold"
            fill="transparent"
            spinnerReplaces="content"
            busy={pending === 'accept'}
            disabled={pending !== null}
            disabledOpacity={0.65}
            onPress={consent.accept}
            style={[
              styles.accept,
              backgroundGradient(`linear-gradient(to bottom right, ${gradientColors.join(', ')})`),
            ]}
          />
        </View>
        <Button
          variant="plain"
          label={text(pending === 'decline' ? 'status.signingOut' : 'cta.decline')}
          accessibilityLabel={text(pending === 'decline' ? 'status.signingOut' : 'a11y.decline')}
          textSize={14}
          weight="medium"
          color={consentColors.decline}
          disabled={pending !== null}
          disabledOpacity={0.65}
          onPress={consent.decline}
        />
      </View>
    </View>
  );
}

const { background } = consentColors;
/**
 * Text disappears gradually under the bar: it is clear at the top edge, 90% covered at 35% of the
 * height and fully covered from 65%. The clear end is the background colour with an alpha of 0, so
 * no other tint shows in between.
 */
const fade = backgroundGradient(
  `linear-gradient(${withAlpha(background, 0)}, ${withAlpha(background, 0.9)} 35%, ${background} 65%)`,
);

/**
 * The fade starts 48 above the bar and takes no touches, so the text in that strip can still be
 * scrolled.
 */
const styles = StyleSheet.create({
  bar: { position: 'absolute', left: 0, right: 0, bottom: 0, paddingTop: 24 },
  fade: { position: 'absolute', top: -48, left: 0, right: 0, bottom: 0, pointerEvents: 'none' },
  buttons: { width: '100%', maxWidth: 560, alignSelf: 'center', gap: 4, paddingHorizontal: 24 },
  // The accept button is translucent. This opaque layer hides the text that scrolls under it.
  ground: { borderRadius: 16, backgroundColor: background },
  accept: { minHeight: 56, borderRadius: 16 },
});
