/*
 * Draws the top of a plan card: its state, its goal, the optional reasoning and a progress bar.
 * The store supplies the plan and outputs, from which the header counts the completed steps once
 * and hands that count to the state label, so bar and label agree. The run state decides the
 * colours, the size of the goal and whether the bar is there. The unfolding of goal and reasoning
 * is local state that the store never sees.
 */
import Check from 'lucide-react-native/icons/check';
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getChatScreenCopy } from '@/i18n/chatScreen.copy';
import { getIosChatSurfacesCopy } from '@/i18n/chatSurfaces.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { SYNTHESIS_STEP_KEY } from '@/plans/data/planDocument';
import { countCompleted } from '@/plans/data/run/runState';
import { type PlanCardSession, useIsDrafting, useRunState } from '@/plans/stores/planCard';
import { useStore } from '@/services/createStore';
import { useNetworkStatus } from '@/services/useNetworkStatus';
import { Icon } from '@/ui/controls/Icon';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { PLAN_ACCENT, usePlanText, useTint } from '../planLook';
import { Disclosure, layout, PlanEyebrow, Spinner } from '../planParts';

/**
 * Counted in characters of the goal, not in shown lines. A goal of exactly 160 gets no "Full goal"
 * button, one of 161 does.
 */
const LONG_GOAL = 160;

/**
 * One colour per run state, shared by the bar and the label so that they match. The literal types
 * let the values pass as colour names.
 */
const TONES = {
  idle: 'mutedForeground',
  running: PLAN_ACCENT,
  paused: 'warning',
  stopped: 'warning',
  completed: 'success',
  failed: 'destructive',
} as const;

export function PlanHeader({ card }: { card: PlanCardSession }) {
  const { t } = useLocalization();
  const text = usePlanText();
  const tint = useTint();
  const { goal, reasoning, steps } = useStore(card.state, ({ plan }) => plan);
  // Selecting the count instead of the outputs keeps this subscription down to a number, which
  // stays the same while a step's text grows.
  const completed = useStore(card.state, ({ plan, outputs }) => countCompleted(plan.steps, outputs));
  const runState = useRunState(card);
  const [isGoalFull, setGoalFull] = useState(false);
  const [showsReasoning, setShowsReasoning] = useState(false);
  // The goal shrinks once a run has begun. Completed steps keep it small even if the state is idle
  // again.
  const isCompact = runState !== 'idle' || completed > 0;
  const goalLook = isCompact
    ? { size: 15, lineHeight: 21, numberOfLines: 2 }
    : { size: 18, lineHeight: 25, numberOfLines: 3 };
  // A running plan shows some progress from the start.
  const progress =
    runState === 'completed' ? 1 : Math.max(runState === 'running' ? 0.06 : 0, completed / steps.length);

  // The lifted line limit must be spread after goalLook, or its numberOfLines would win. With 4
  // steps, a running bar starts at 6% instead of 0, and one completed step makes it 25%. The
  // progressbar role still reports the real count, 0 of 4 at the start. A plan without steps would
  // divide by zero, but then the bar isn't drawn. Reasoning is tested with ternaries, so that an
  // empty string never becomes a bare child of a View.
  return (
    <View style={layout.stack}>
      <Row gap={6}>
        <PlanEyebrow color={PLAN_ACCENT}>{t('mode.plan')}</PlanEyebrow>
        <PlanEyebrow aria-hidden>·</PlanEyebrow>
        <StateLabel card={card} completed={completed} total={steps.length} />
      </Row>
      <Text
        role="heading"
        aria-level={3}
        weight="semiBold"
        {...goalLook}
        {...(isGoalFull && { numberOfLines: undefined })}
      >
        {goal || text('Planning…')}
      </Text>
      {goal.length > LONG_GOAL || reasoning ? (
        <Row gap={16}>
          {goal.length > LONG_GOAL && (
            <Disclosure
              expanded={isGoalFull}
              accessibilityLabel={text(isGoalFull ? 'Show less of the goal' : 'Show the full goal')}
              onPress={() => setGoalFull(!isGoalFull)}
            >
              <SecondaryText weight="medium">{text(isGoalFull ? 'Less' : 'Full goal')}</SecondaryText>
            </Disclosure>
          )}
          {reasoning ? (
            <Disclosure
              expanded={showsReasoning}
              accessibilityLabel={text('Why this plan')}
              onPress={() => setShowsReasoning(!showsReasoning)}
            >
              <SecondaryText weight="medium">
                {text(showsReasoning ? 'Hide reasoning' : 'Why this plan')}
              </SecondaryText>
            </Disclosure>
          ) : null}
        </Row>
      ) : null}
      {showsReasoning && reasoning ? (
        <SecondaryText size={13} lineHeight={19}>
          {reasoning}
        </SecondaryText>
      ) : null}
      {runState !== 'idle' && steps.length > 0 && (
        <View
          accessible
          role="progressbar"
          aria-label={text('Plan progress')}
          aria-valuemin={0}
          aria-valuemax={steps.length}
          aria-valuenow={completed}
          style={[styles.track, { backgroundColor: tint('foreground', 0.08) }]}
        >
          <View
            style={[
              layout.fill,
              { width: `${Math.round(progress * 100)}%`, backgroundColor: tint(TONES[runState], 1) },
            ]}
          />
        </View>
      )}
    </View>
  );
}

/**
 * Words the run state, checking in this order: drafting, then idle, then the states that have a
 * sign and a colour.
 */
function StateLabel({ card, completed, total }: { card: PlanCardSession; completed: number; total: number }) {
  const text = usePlanText();
  const { text: surface, formatNumber } = useCopy(getIosChatSurfacesCopy);
  const chat = useCopy(getChatScreenCopy);
  const runState = useRunState(card);
  // The synthesis is stored among the outputs under its own key, so its status is read there and
  // not from the plan's steps.
  const isSynthesizing = useStore(
    card.state,
    ({ outputs }) => outputs[SYNTHESIS_STEP_KEY]?.status === 'running',
  );
  const run = useStore(card.state, (state) => state.run);
  const { isConnected } = useNetworkStatus();
  // The hook runs on each render although it stands in a condition, because no return comes before
  // it. A return placed above it would change the order of hooks.
  if (useIsDrafting(card)) return <SecondaryText weight="medium">{text('Drafting')}</SecondaryText>;
  // Leaving here for idle also narrows the type of runState, which is why the table below has no
  // idle entry.
  if (runState === 'idle')
    return <PlanEyebrow>{total === 1 ? text('1 STEP') : text('{{p0}} STEPS', { p0: total })}</PlanEyebrow>;

  // Called on each render that gets this far, even when the plan is paused or finished, because
  // the table below is built as a whole. It therefore has to cope with a missing run.
  function runningLabel() {
    // Either the device is offline, or a starting run has lost its own connection. The second flag
    // is read only after the status check.
    const isLost = !isConnected || (run?.status === 'starting' && run.isConnectionLost);
    const reconnecting = isLost ? chat.text('activity.reconnecting') : null;
    if (run?.status === 'starting') return reconnecting ?? text('Starting…');
    // Without a connection both texts are joined by a space. Otherwise the null is filtered out
    // and "Cancelling…" stands alone.
    if (run?.status === 'cancelling') return [text('Cancelling…'), reconnecting].filter(Boolean).join(' ');
    // The step shown is the one after the completed ones, capped at the total. With 3 steps, 1
    // completed gives "step 2 of 3", and 3 completed still give "step 3 of 3" instead of 4.
    return isSynthesizing
      ? text('Synthesizing…')
      : text('Running — step {{p0}} of {{p1}}', { p0: Math.min(completed + 1, total), p1: total });
  }
  // The sign is an icon component, a ready Spinner element or null. Icon takes the first two as
  // its source, and null leaves the sign out.
  const { sign, label } = {
    running: {
      sign: <Spinner color={PLAN_ACCENT} />,
      label: runningLabel(),
    },
    paused: {
      sign: null,
      label: `${text('Paused')} · ${formatNumber(completed)}/${formatNumber(total)} ${surface('tools.done')}`,
    },
    stopped: { sign: null, label: text('Stopped after {{p0}} of {{p1}}', { p0: completed, p1: total }) },
    completed: { sign: Check, label: text('Completed') },
    failed: { sign: TriangleAlert, label: text('Failed') },
  }[runState];
  return (
    <>
      {sign && <Icon source={sign} size={12} color={TONES[runState]} />}
      <SecondaryText
        testID="plan-state"
        aria-live="polite"
        weight="medium"
        color={TONES[runState]}
        style={layout.shrink}
      >
        {label}
      </SecondaryText>
    </>
  );
}

/**
 * The hidden overflow clips the coloured fill to the round ends of the track.
 */
const styles = StyleSheet.create({ track: { height: 3, marginTop: 4, borderRadius: 2, overflow: 'hidden' } });
