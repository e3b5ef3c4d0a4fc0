/*
 * Draws a strip with the remaining seconds, a button that cancels the wait and a bar that gets
 * shorter. Text and bar are worked out at each redraw from `until`, the moment at which the wait
 * ends, and the current time. So late redraws cause no drift, and a strip that is mounted again
 * goes on at the right second. Reaching zero triggers nothing here.
 */
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { announce } from '@/services/device/screen/announce';
import { PLAN_STEP_CLARIFY_AUTO_PROCEED_MS } from '@/turns/data/marks/planQuestions';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { useNow } from '@/ui/hooks/useNow';
import { Row } from '@/ui/Row';
import { usePlanText, useTint } from '../planLook';
import { layout, Panel, TintButton } from '../planParts';

/**
 * `until` is a time in milliseconds, on the same clock as `useNow`.
 */
type Props = { until: number; questionText: string; onCancel: () => void };

/** Shows how long the run still waits for answers. The card's store counts the time, even while this isn't in view. */
export function ClarifyCountdown({ until, questionText, onCancel }: Props) {
  const text = usePlanText();
  const { inOwnDigits } = useLocalization();
  const tint = useTint();
  const labels = useCopy(getIosSurfaceLabelsCopy);
  // Stays at 0 after `until` has passed, so neither the text nor the bar's width gets negative.
  const remainingMs = Math.max(0, until - useNow(250));
  // Rounds up: 4200 ms show as 5s, and 0s appears when no time is left.
  const seconds = inOwnDigits(`${Math.ceil(remainingMs / 1000)}s`);
  // The sentence is in parts because the seconds in the middle are bold. The announcement joins
  // the same parts again.
  const textBefore = `${text('Continuing with the assumptions below in')} `;
  const textAfter = text(' — answer to steer it instead.');

  // Screen readers don't announce a timer. So the countdown is announced when it begins, together with the questions.
  const announceOnce = useEffectEvent(() => {
    // True in the first 2 seconds of the full wait. A strip that is mounted again later, say 10
    // seconds in, stays silent instead of repeating the questions.
    const hasJustBegun = remainingMs > PLAN_STEP_CLARIFY_AUTO_PROCEED_MS - 2000;
    if (hasJustBegun) announce(`${questionText} ${textBefore}${seconds}${textAfter}`);
  });
  // Runs after mounting, not at each redraw. `useEffectEvent` lets it read the current texts and
  // time without having them as dependencies, which would run it again as the time changes.
  useEffect(() => announceOnce(), []);

  return (
    <Panel tone="warning" style={styles.strip}>
      <Row gap={8}>
        <SecondaryText role="timer" color="foreground" style={layout.fill}>
          {textBefore}
          <SecondaryText weight="bold" color="foreground">
            {seconds}
          </SecondaryText>
          {textAfter}
        </SecondaryText>
        <TintButton
          label={text('Wait for me')}
          accessibilityLabel={labels.plan.waitForMe}
          haptic="selection"
          onPress={onCancel}
        />
      </Row>
      <View
        style={[
          styles.bar,
          {
            width: `${Math.min(100, (100 * remainingMs) / PLAN_STEP_CLARIFY_AUTO_PROCEED_MS)}%`,
            backgroundColor: tint('warning', 1),
          },
        ]}
      />
    </Panel>
  );
}

/**
 * The bar lies on the panel's bottom edge, outside the flow, and `overflow` cuts it off at the
 * rounded corners. Its width is the share of the full wait that is left, such as 50% at half time,
 * and at most 100% if `until` lies further ahead.
 */
const styles = StyleSheet.create({
  strip: { overflow: 'hidden' },
  bar: { position: 'absolute', start: 0, bottom: 0, height: 2 },
});
