import CircleAlert from 'lucide-react-native/icons/circle-alert';
import CloudOff from 'lucide-react-native/icons/cloud-off';
import Plus from 'lucide-react-native/icons/plus';
import Sparkles from 'lucide-react-native/icons/sparkles';
import { useEffect, useRef, useState } from 'react';
import { Dimensions, StyleSheet, View } from 'react-native';
import { useCanvas } from '@/canvas/components/CanvasProvider';
import { getTurnToolsCopy } from '@/chat/activity/turnTools.copy';
import { MediaGate, useIsBlocking } from '@/chat/messages/components/images/MediaGate';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getIosSecondarySurfacesCopy } from '@/i18n/secondarySurfaces.copy';
import { useCopy } from '@/i18n/useCopy';
import type { ReplyIds } from '@/plans/data/planCalls';
import { pendingNotes, STEERING_NOTE_MAX_CHARS } from '@/plans/data/run/steeringNotes';
import type { StoredPlan } from '@/plans/data/storedPlan';
import { keepPlanCardUpToDate, planCardOf } from '@/plans/stores/activePlanCards';
import { type PlanCardSession, useRunId, useRunState } from '@/plans/stores/planCard';
import { addStep, amendPlan } from '@/plans/stores/planEdits';
import { sendSteeringNote } from '@/plans/stores/runControls';
import { useStore } from '@/services/createStore';
import { useTheme } from '@/theme/ThemeProvider';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { Row } from '@/ui/Row';
import { PlanFinalResultPanel } from '../outputs/PlanFinalResultPanel';
import { PLAN_ACCENT, PLAN_RED, usePlanText, useTint } from '../planLook';
import { layout, Panel, PlanEyebrow, PlanNote, TintButton } from '../planParts';
import { StepSheets } from '../sheets/StepSheets';
import { PlanStepList } from '../steps/PlanStepList';
import { LateText } from './LateText';
import { PlanActions } from './PlanActions';
import { PlanAssumptionsBar } from './PlanAssumptionsBar';
import { PlanAttachmentsBar } from './PlanAttachmentsBar';
import { PlanEstimateBar } from './PlanEstimateBar';
import { PlanHeader } from './PlanHeader';
import { SendField } from './SendField';

type PlanCardProps = ReplyIds & { stored: StoredPlan; isStreaming: boolean };

/** Shows a reply's plan. The ids must not change, so use them as the `key`. */
export function PlanCard({ stored, isStreaming, chatId, messageId }: PlanCardProps) {
  const isBlocking = useIsBlocking();
  const [card] = useState(() => planCardOf({ chatId, messageId }, { ...stored, isStreaming }));
  const canvas = useCanvas();
  useEffect(() => keepPlanCardUpToDate(card, canvas), [card, canvas]);
  useEffect(() => card.input.set({ ...stored, isStreaming }), [card, stored, isStreaming]);

  const { colors } = useTheme();
  const tint = useTint();
  const text = usePlanText();
  // The outputs aren't read here, so that a streamed word only renders its own step again.
  const plan = useStore(card.state, (state) => state.plan);
  const error = useStore(card.state, (state) => state.error);
  const runState = useRunState(card);
  // When the run ends, the result moves above the steps if the user sees their beginning, but not the result below them.
  // Anybody who is reading further down keeps what they read, until the card opens the next time.
  const [staysBelow, setStaysBelow] = useState(false);
  if (runState === 'running' && !staysBelow) setStaysBelow(true);
  const steps = useRef<View>(null);
  useEffect(() => {
    if (runState !== 'completed') return;
    steps.current?.measureInWindow((_x, top, _width, height) => {
      // The composer covers the end of the screen. In browsers, all sizes are 0 while another screen covers the chat.
      const isVisible = height > 0 && top + height < 0.75 * Dimensions.get('window').height;
      // An open canvas covers everything, such as the document of the last step.
      const seesResult = isVisible && !canvas?.state.snapshot().workspace.isOpen;
      if (top >= 0 && !seesResult) setStaysBelow(false);
    });
  }, [runState, canvas]);
  const isResultAboveSteps = runState === 'completed' && !isStreaming && !staysBelow;
  const [isResultCollapsed, setResultCollapsed] = useState(false);
  const count = plan.steps.length;
  // An agent's output, which emails may have affected, is also passed to the other steps.
  const hasAgentStep = plan.steps.some(({ mode }) => mode === 'agent');
  const result = (
    <PlanFinalResultPanel
      card={card}
      isAboveSteps={isResultAboveSteps}
      isCollapsed={isResultCollapsed}
      onToggle={() => setResultCollapsed(!isResultCollapsed)}
    />
  );

  return (
    <MediaGate chatId={chatId} isBlocking={hasAgentStep || isBlocking}>
      <View
        testID="plan-card"
        style={[styles.card, { backgroundColor: colors.card, borderColor: tint('border', 0.6) }]}
      >
        <PlanHeader card={card} />
        <Steering card={card} />
        <LateText card={card} />
        {plan.attachments?.length ? (
          <PlanAttachmentsBar attachments={plan.attachments} chatId={chatId} />
        ) : null}
        {plan.assumptions?.length ? <PlanAssumptionsBar assumptions={plan.assumptions} /> : null}
        {isResultAboveSteps && result}
        {isResultAboveSteps && (
          <PlanEyebrow role="heading" aria-level={4}>
            {`${text('HOW THIS WAS BUILT')} · ${count === 1 ? text('1 step') : text('{{p0}} steps', { p0: count })}`}
          </PlanEyebrow>
        )}
        <PlanStepList ref={steps} card={card} steps={plan.steps} />
        {!isResultAboveSteps && result}
        {error ? (
          <Panel tone={PLAN_RED} fill={0.08} border={0}>
            <PlanNote role="alert" icon={CircleAlert} color={PLAN_RED}>
              {error}
            </PlanNote>
          </Panel>
        ) : null}
        <UnsavedNotice card={card} />
        {runState === 'idle' && !isStreaming && <Editing card={card} hasSteps={count > 0} />}
        <PlanActions card={card} />
        <StepSheets card={card} />
      </View>
    </MediaGate>
  );
}

type Props = { card: PlanCardSession };

/** Shows the user's notes for the run's next step, and a field for another. */
function Steering({ card }: Props) {
  const text = usePlanText();
  const runState = useRunState(card);
  const isRunning = runState === 'running';
  const pending = pendingNotes(useStore(card.state, ({ notes }) => notes));
  const runId = useRunId(card);
  return (
    <>
      {(isRunning || runState === 'paused') && pending.length > 0 && (
        <Panel tone={PLAN_ACCENT}>
          <PlanEyebrow color={PLAN_ACCENT}>{text('YOUR DIRECTION · APPLIES TO THE NEXT STEP')}</PlanEyebrow>
          {pending.map((note) => (
            <SecondaryText key={note.id} size={13} color="foreground">
              {note.text}
            </SecondaryText>
          ))}
        </Panel>
      )}
      {isRunning && runId && (
        <SendField
          label={text('Steering note for the running plan')}
          placeholder={text('Steer this run… applies to the next step')}
          sendLabel={text('Queue this direction for the next step')}
          limit={STEERING_NOTE_MAX_CHARS}
          typed={card.typed.note}
          onSend={(note) => sendSteeringNote(card, runId, note)}
        />
      )}
    </>
  );
}

/** Edits that couldn't be sent are sent again when the device is back online, if not before. */
function UnsavedNotice({ card }: Props) {
  const text = usePlanText();
  const isUnsaved = useStore(card.saver.status, (status) => status === 'unsaved');
  if (!isUnsaved) return null;
  return (
    <Row gap={8}>
      <PlanNote role="status" icon={CloudOff} iconColor="warning" color="foreground" style={layout.fill}>
        {text('Your changes weren’t saved.')}
      </PlanNote>
      <TintButton label={text('Retry')} onPress={() => card.saver.flush()} />
    </Row>
  );
}

/** Lets the user change the plan: by an instruction to the assistant, or by adding a step. */
function Editing({ card, hasSteps }: Props & { hasSteps: boolean }) {
  const { t } = useLocalization();
  const { canvas } = useCopy(getIosSecondarySurfacesCopy);
  const { draftPhases } = useCopy(getTurnToolsCopy);
  const isAmending = useStore(card.state, (state) => state.isAmending);
  return (
    <>
      <SendField
        icon={Sparkles}
        label={t('mode.plan')}
        placeholder={t('chat.inputPlaceholder')}
        busyPlaceholder={draftPhases.plan_drafting}
        sendLabel={t('chat.sendMessage')}
        errorColor={PLAN_RED}
        typed={card.typed.instruction}
        isBusy={isAmending}
        onSend={(instruction) => amendPlan(card, instruction)}
      />
      {hasSteps && <PlanEstimateBar card={card} />}
      {hasSteps && (
        <TintButton
          icon={Plus}
          label={`${canvas.add} · ${t('mode.plan')}`}
          haptic="lightImpact"
          disabled={isAmending}
          onPress={() => addStep(card)}
          style={layout.start}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12, padding: 16, marginBottom: 12, borderRadius: 18, borderWidth: 1 },
});
