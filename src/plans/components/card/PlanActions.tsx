/*
 * Shows the buttons that fit the state of a card's run, from starting it to recovering after a
 * failure. The run state picks one set of controls, and their presses go to the shared run
 * controls, which take the card; the buttons then follow the card's state. Starting over or
 * resuming first passes through a check that may ask the user, while continuing from a pause goes
 * ahead directly.
 */
import FastForward from 'lucide-react-native/icons/fast-forward';
import Pencil from 'lucide-react-native/icons/pencil';
import Play from 'lucide-react-native/icons/play';
import Square from 'lucide-react-native/icons/square';
import { StyleSheet, View } from 'react-native';
import { getIosChatSurfacesCopy } from '@/i18n/chatSurfaces.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { findResumeIndex, type PlanExecutionMode } from '@/plans/data/run/runState';
import { estimatePlan, formatDurationRange } from '@/plans/data/steps/estimates';
import { type PlanCardSession, useIsDrafting, useIsEditable, useRunState } from '@/plans/stores/planCard';
import { cancelPlanRun, resetRun, resumePlan, runPlan } from '@/plans/stores/runControls';
import { useStore } from '@/services/createStore';
import { Button, type ButtonProps } from '@/ui/controls/Button';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { Row } from '@/ui/Row';
import { PLAN_RED, useFormatNumber, usePlanText, useTint } from '../planLook';
import { layout, TintButton } from '../planParts';
import { CompareApproaches } from '../sheets/CompareApproaches';
import { SaveAsRecipe } from '../sheets/SaveAsRecipe';
import { useAskToReplace } from '../useAskToReplace';

type Props = { card: PlanCardSession };

/**
 * The components below are function declarations, so they are hoisted and can be named here. As
 * constants, they wouldn't be initialised yet.
 */
const CONTROLS = {
  idle: Start,
  running: Stop,
  paused: Continue,
  stopped: Recover,
  completed: RunAgain,
  failed: Recover,
};

export function PlanActions({ card }: Props) {
  const runState = useRunState(card);
  // Rendered as a component, not called, because each set of controls has its own hooks. A new run
  // state then mounts another component instead of changing the order of hooks in this one.
  const Controls = CONTROLS[runState];
  const isEditable = useIsEditable(card);
  return (
    <Row gap={8} style={layout.wrap}>
      <Controls card={card} />
      {isEditable && <CompareApproaches card={card} />}
      <SaveAsRecipe card={card} />
    </Row>
  );
}

/**
 * The caller's props are spread last and replace these defaults. A passed style isn't merged: with
 * `styles.beside`, the full width is gone.
 */
const MainButton = (button: ButtonProps) => (
  <Button icon={Play} textSize={14} numberOfLines={1} style={styles.whole} {...button} />
);

/**
 * Returns a function that hands the run to the check as a callback, so runPlan waits until the
 * check lets it through. No step key is passed, unlike when a paused run continues.
 */
function useRunWholePlan(card: PlanCardSession) {
  const askToReplace = useAskToReplace(card);
  return (mode?: PlanExecutionMode) => askToReplace(() => runPlan(card, mode));
}

function Start({ card }: Props) {
  const { t, inOwnDigits } = useLocalization();
  const text = usePlanText();
  const tint = useTint();
  const plan = useStore(card.state, (state) => state.plan);
  const disabled = !useIsEditable(card);
  const run = useRunWholePlan(card);
  // useIsDrafting has to stay on the left of `||`. On the right, it would be skipped for a plan
  // without steps, and the number of hooks would change once the first step arrives.
  if (useIsDrafting(card) || plan.steps.length === 0) {
    return <MainButton label={t('mode.plan')} fill={tint('primary', 0.3)} disabled disabledOpacity={0.6} />;
  }
  // The presses are wrapped so that the press event isn't passed on as the execution mode.
  return (
    <View style={[styles.whole, layout.tight]}>
      <MainButton
        label={text('Run plan')}
        trailingIcon={
          <SecondaryText color="primaryForeground">
            {inOwnDigits(formatDurationRange(estimatePlan(plan).seconds))}
          </SecondaryText>
        }
        textStyle={styles.runLabel}
        disabled={disabled}
        onPress={() => run()}
      />
      <TintButton
        tintOpacity={0}
        color="mutedForeground"
        icon={FastForward}
        label={text('Review each step before it runs')}
        accessibilityLabel={text('Run plan step by step, reviewing each step before it runs')}
        disabled={disabled}
        onPress={() => run('step_by_step')}
        style={styles.link}
      />
    </View>
  );
}

function Stop({ card }: Props) {
  const { t } = useLocalization();
  // The button stays visible but disabled while the cancellation is under way, so it can't be
  // requested twice. `run` may be missing, which counts as not cancelling.
  const isCancelling = useStore(card.state, ({ run }) => run?.status === 'cancelling');
  return (
    <TintButton
      color={PLAN_RED}
      tintOpacity={0.12}
      icon={<Square size={11} color={PLAN_RED} fill={PLAN_RED} />}
      label={t('actions.cancel')}
      disabled={isCancelling}
      onPress={() => cancelPlanRun(card)}
    />
  );
}

function Continue({ card }: Props) {
  const { t } = useLocalization();
  const text = usePlanText();
  const surfaces = useCopy(getIosChatSurfacesCopy);
  const pause = useStore(card.state, (state) => state.pause);
  const steps = useStore(card.state, ({ plan }) => plan.steps);
  // Without `pause`, the first step isn't done, so the run has to start again.
  if (!pause) return <RunAgain card={card} />;

  const { nextStepKey, nextStepIndex } = pause;
  // If no step has this key, the label just leaves out the title. The index counts from 0: with
  // nextStepIndex 2 and a step titled "Draft", the label ends in "→ 3: Draft".
  const next = steps.find(({ key }) => key === nextStepKey);
  // Both run buttons start at the same step and differ in the mode: one goes on in `auto`, the
  // other keeps to `step_by_step`.
  return (
    <>
      <TintButton label={t('actions.cancel')} onPress={() => cancelPlanRun(card)} />
      <TintButton
        icon={FastForward}
        label={text('Run plan')}
        onPress={() => runPlan(card, 'auto', nextStepKey)}
      />
      <MainButton
        label={`${text('Continue')} → ${surfaces.formatNumber(nextStepIndex + 1)}${next ? `: ${next.title}` : ''}`}
        onPress={() => runPlan(card, 'step_by_step', nextStepKey)}
        numberOfLines={2}
        style={styles.beside}
      />
    </>
  );
}

/**
 * The buttons after a run has failed or was stopped. If possible, the run continues from the first unfinished or
 * outdated step.
 */
function Recover({ card }: Props) {
  const { t } = useLocalization();
  const text = usePlanText();
  const formatNumber = useFormatNumber();
  const askToReplace = useAskToReplace(card);
  // With step a completed and b failed, this is 1, so b is the step to resume and an untitled b is
  // shown as number 2.
  const index = useStore(card.state, ({ plan, outputs }) => findResumeIndex(plan, outputs));
  // Undefined if the run has to start from the first step, as `index` is then -1.
  const next = useStore(card.state, ({ plan }) => plan.steps[index]);
  const edit = <TintButton icon={Pencil} label={text('Edit plan')} onPress={() => resetRun(card)} />;
  if (!next)
    return (
      <>
        {edit}
        <RunAgain card={card} />
      </>
    );

  // A step without a title still gets a full name for screen readers, made with the general word
  // for a plan, while the visible label shows its number.
  const name = t('quickStart.resumeTitle', { title: next.title || t('mode.plan') });
  // The check gets the same step key as the resumption, so that it can judge what would run again
  // from that step.
  return (
    <>
      {edit}
      <MainButton
        label={next.title ? name : `${text('Continue')} → ${formatNumber(index + 1)}`}
        accessibilityLabel={name}
        onPress={() => askToReplace(() => resumePlan(card, next.key), next.key)}
        numberOfLines={2}
        style={styles.beside}
      />
    </>
  );
}

/**
 * Also the fallback of the paused and failed controls when there is no step to go on from.
 */
function RunAgain({ card }: Props) {
  const { t } = useLocalization();
  const run = useRunWholePlan(card);
  return (
    <TintButton
      icon={Play}
      color="primary"
      tintOpacity={0.1}
      label={t('actions.retry')}
      onPress={() => run()}
    />
  );
}

/**
 * `whole` takes a full line of the wrapping row. `beside` shares a line with the smaller buttons
 * while about 190 are left for it, and otherwise wraps.
 */
const styles = StyleSheet.create({
  whole: { width: '100%' },
  beside: { flexGrow: 1, flexShrink: 1, flexBasis: 190 },
  runLabel: { flex: 1, textAlign: 'auto' },
  link: { minHeight: 38 },
});
