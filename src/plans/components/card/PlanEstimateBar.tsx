/*
 * Shows a plan's estimated duration as a single line that a press unfolds into one row per step
 * and a closing note. The plan and its step outputs come from the card's store, so the figures can
 * change as outputs arrive. Only the open state is kept locally, and it is lost on unmount.
 */
import Clock from 'lucide-react-native/icons/clock';
import GitBranch from 'lucide-react-native/icons/git-branch';
import Info from 'lucide-react-native/icons/info';
import { useState } from 'react';
import { View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { estimatePlan, formatDurationRange, observationsFromRunSteps } from '@/plans/data/steps/estimates';
import type { PlanCardSession } from '@/plans/stores/planCard';
import { useStore } from '@/services/createStore';
import { Icon } from '@/ui/controls/Icon';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { Row } from '@/ui/Row';
import { usePlanText } from '../planLook';
import { Caret, Disclosure, layout, PlanNote } from '../planParts';

export function PlanEstimateBar({ card }: { card: PlanCardSession }) {
  const text = usePlanText();
  const { formatNumber, inOwnDigits } = useLocalization();
  const [isOpen, setOpen] = useState(false);
  const { plan, outputs } = useStore(card.state);
  // Observations drawn from this plan's own outputs go in beside the plan. The results feed
  // different places: seconds and maxParallelism the closed line, steps the rows, approximate the
  // wording of the note.
  const { steps, seconds, maxParallelism, approximate } = estimatePlan(
    plan,
    observationsFromRunSteps(outputs, plan.steps),
  );

  // The branch icon and the "at once" text need at least two parallel steps. With a maxParallelism
  // of 1 the text is empty, yet its element stays to fill the row before the caret. The note joins
  // two separately translated sentences, so the first needs its trailing space. One calibrated
  // step is enough for the second sentence to say so.
  return (
    <View style={layout.stack}>
      <Disclosure expanded={isOpen} onPress={() => setOpen(!isOpen)}>
        <Icon source={Clock} size={13} color="mutedForeground" />
        <SecondaryText weight="medium">{inOwnDigits(`~${formatDurationRange(seconds)}`)}</SecondaryText>
        {maxParallelism > 1 && <Icon source={GitBranch} size={13} color="mutedForeground" />}
        <SecondaryText style={layout.fill}>
          {maxParallelism > 1 ? text('{{p0}} at once', { p0: maxParallelism }) : ''}
        </SecondaryText>
        <Caret isOpen={isOpen} />
      </Disclosure>
      {isOpen &&
        steps.map((step, index) => (
          <Row key={step.key} gap={8}>
            <SecondaryText
              numberOfLines={1}
              color="foreground"
              style={layout.fill}
            >{`${formatNumber(index + 1)}. ${step.title}`}</SecondaryText>
            <SecondaryText>{inOwnDigits(`~${formatDurationRange(step.seconds)}`)}</SecondaryText>
          </Row>
        ))}
      {isOpen && (
        <PlanNote icon={Info} size={11}>
          {text(
            approximate
              ? 'Estimates only — research, agent and media steps cost what the work actually takes, so the real total can land outside this range. '
              : 'Estimates only — the real total depends on how much each step produces. ',
          ) +
            text(
              steps.some(({ calibrated }) => calibrated)
                ? 'Calibrated from your recent runs.'
                : 'These will sharpen as you run more plans.',
            )}
        </PlanNote>
      )}
    </View>
  );
}
