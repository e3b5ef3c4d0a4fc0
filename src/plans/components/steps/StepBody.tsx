/*
 * Renders the unfolded part of a plan step, choosing its panels by the step's mode, the status of
 * its run, and whether the card can be edited. Settings panels report their edits to `change`,
 * which passes them to `updateStep` under the step's key, so no edits are held here. Retries go
 * through `askToReplace`, which asks first if later steps with results would run again. The sheets
 * for editing and for the model are opened by patching `card.state`.
 */
import Box from 'lucide-react-native/icons/box';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import Loader from 'lucide-react-native/icons/loader';
import Pencil from 'lucide-react-native/icons/pencil';
import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import Trash from 'lucide-react-native/icons/trash-2';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import type { PlanStep } from '@/plans/data/planDocument';
import type { PlanStepOutput } from '@/plans/data/run/stepOutputs';
import { type PlanCardSession, useIsDrafting, useIsEditable, useRunState } from '@/plans/stores/planCard';
import { removeStep, updateStep } from '@/plans/stores/planEdits';
import { resumePlan, retryFanoutItem } from '@/plans/stores/runControls';
import { showAlert } from '@/services/alerts';
import { useStore } from '@/services/createStore';
import { patch } from '@/services/watchStores';
import { Icon } from '@/ui/controls/Icon';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { Row } from '@/ui/Row';
import { StepResults, ToolProblems } from '../outputs/StepResults';
import { AudioStepConfigPanel } from '../panels/AudioStepConfigPanel';
import { FanoutGrid } from '../panels/FanoutGrid';
import { FanoutPanel } from '../panels/FanoutPanel';
import { ImageSkeleton, ImageStepConfigPanel } from '../panels/ImageStepConfigPanel';
import { StepCriteria, StepVerificationRow } from '../panels/StepVerification';
import { VideoContinuityEditor } from '../panels/VideoContinuityEditor';
import { VideoStepConfigPanel } from '../panels/VideoStepConfigPanel';
import { WorkbenchStepEditor } from '../panels/WorkbenchStepEditor';
import { PLAN_ACCENT, PLAN_RED, usePlanText } from '../planLook';
import { Disclosure, layout, Panel, PlanEyebrow, PlanNote, TintButton } from '../planParts';
import { StepQuestions } from '../questions/StepQuestions';
import { useAskToReplace } from '../useAskToReplace';
import { PlanStepActivityRail } from './PlanStepActivityRail';

/**
 * `step` is what the plan asks for and `run` is what running it has produced. The settings panels
 * change only `step`.
 */
export type StepProps = { card: PlanCardSession; step: PlanStep; run: PlanStepOutput };

/**
 * The caller holds `isPromptFull`, so the choice survives while the latest event takes the place
 * of the prompt during a run.
 */
type StepBodyProps = StepProps & { accent: string; isPromptFull: boolean; onTogglePrompt: () => void };

/** Shows an expanded step: its instructions, its settings, and its last run. */
export function StepBody({ card, step, run, accent, isPromptFull, onTogglePrompt }: StepBodyProps) {
  // A video step may have no config yet. The empty default lets both video panels read it and lets
  // `onChange` spread it.
  const { key, mode, image_config, audio_config, video_config = {}, workbench_config, fanout } = step;
  const { status, events = [], clarification, verification, fanoutTasks = [] } = run;
  const editable = useIsEditable(card);
  const isDrafting = useIsDrafting(card);
  // This looks at the run of the whole card, not at this step's status: a finished step's fan-out
  // items can't be retried while another step is running. The grid then gets no `onRetry`.
  const canRetry = useRunState(card) !== 'running' && !isDrafting;
  const isRunning = status === 'running';
  const askToReplace = useAskToReplace(card);
  // False unless the step is running, and undefined if it runs without any event so far. In both
  // cases the prompt is shown instead. With three events, a running step shows the third one's
  // message.
  const latestEvent = isRunning && events.at(-1);
  // `changes` holds whole top-level fields, so a nested config must be passed complete. If the
  // image config is `{ aspect_ratio: '1:1', n: 2 }` and the panel reports `{ n: 3 }`, the spread
  // sends `{ aspect_ratio: '1:1', n: 3 }`. Without it, the aspect ratio would be missing.
  const change = (changes: Partial<PlanStep>) => updateStep(card, key, changes);
  // Both video panels edit the same config, so each change is merged into all of it, and one panel
  // keeps what the other has set.
  const videoPanelProps = {
    config: video_config,
    editable,
    onChange: (changes: typeof video_config) => change({ video_config: { ...video_config, ...changes } }),
  };

  // Image, audio and workbench settings disappear during a run, while the video and fan-out panels
  // stay and depend on `editable`. The criteria give way to the verification report once there is
  // one. Conditions on a `length` end in a ternary or a comparison, because a bare 0 from `&&`
  // would be rendered outside a text element, which React Native doesn't allow.
  return (
    <View style={styles.body}>
      {latestEvent ? (
        <Panel tone={accent} border={0.25}>
          <PlanNote icon={Loader} iconColor={accent} color="foreground" numberOfLines={2}>
            {latestEvent.message}
          </PlanNote>
        </Panel>
      ) : (
        <StepPrompt step={step} isFull={isPromptFull} onToggle={onTogglePrompt} />
      )}
      <SteeringReceipt card={card} stepKey={key} />
      {status === 'needs_input' && clarification && (
        <StepQuestions card={card} step={step} clarification={clarification} />
      )}
      {mode === 'images' && isRunning && (
        <ImageSkeleton aspectRatio={image_config?.aspect_ratio ?? '1:1'} accent={accent} />
      )}
      {mode === 'images' && !isRunning && (
        <ImageStepConfigPanel
          config={image_config ?? {}}
          editable={editable}
          onChange={(changes) => change({ image_config: { ...image_config, ...changes } })}
        />
      )}
      {mode === 'audio' && !isRunning && (
        <AudioStepConfigPanel
          voice={audio_config?.voice}
          editable={editable}
          onChange={(voice) => change({ audio_config: { ...audio_config, voice } })}
        />
      )}
      {mode === 'workbench' && workbench_config && !isRunning && (
        <WorkbenchStepEditor
          config={workbench_config}
          editable={editable}
          onChange={(config) => change({ workbench_config: config })}
        />
      )}
      {editable && <StepActions card={card} step={step} run={run} />}
      {(isRunning || mode === 'agent' || status === 'failed') && (
        <PlanStepActivityRail events={events} isRunning={isRunning} />
      )}
      {run.toolFailures?.length ? <ToolProblems step={step} failures={run.toolFailures} /> : null}
      {mode === 'video' && <VideoStepConfigPanel {...videoPanelProps} modelId={step.model_id} />}
      {mode === 'video' && <VideoContinuityEditor {...videoPanelProps} />}
      {fanout && (
        <FanoutPanel
          fanout={fanout}
          override={step.fanout_override}
          resolution={run.fanoutResolution}
          notes={run.fanoutNotes}
          editable={editable}
          onOverride={(override) => change({ fanout_override: override })}
        />
      )}
      {fanoutTasks.length > 0 && (
        <FanoutGrid
          tasks={fanoutTasks}
          chatId={card.chatId}
          onRetry={
            canRetry ? (itemId) => askToReplace(() => retryFanoutItem(card, key, itemId), key) : undefined
          }
        />
      )}
      {!verification && status !== 'completed' && step.success_criteria?.length ? (
        <StepCriteria criteria={step.success_criteria} />
      ) : null}
      {verification && <StepVerificationRow report={verification} />}
      <StepResults card={card} step={step} run={run} />
    </View>
  );
}

/**
 * A long prompt stays cut unless the caller keeps `isFull` and flips it in `onToggle`.
 */
type StepPromptProps = { step: PlanStep; isFull?: boolean; onToggle?: () => void };

/** An agent's instructions aren't shortened, because the user must see all that it will do in their apps. */
export function StepPrompt({ step: { mode, prompt }, isFull = false, onToggle }: StepPromptProps) {
  const text = usePlanText();
  // Counts written characters and lines, not lines on the screen. One line of 181 characters is
  // long, and so are four short lines. A prompt of 180 characters in three lines isn't, and is
  // shown whole even if it wraps further.
  const isLong = mode !== 'agent' && (prompt.length > 180 || prompt.split('\n').length > 3);
  // New steps start with an empty prompt, which would leave an empty panel. This return must stay
  // below the hook, as React needs the same hooks in each render.
  if (!prompt) return null;
  return (
    <Panel style={layout.tight}>
      <SecondaryText size={13} lineHeight={19} numberOfLines={isLong && !isFull ? 3 : undefined}>
        {prompt}
      </SecondaryText>
      {isLong && (
        <Disclosure expanded={isFull} onPress={onToggle}>
          <SecondaryText weight="medium" color="foreground">
            {text(isFull ? 'Show less' : 'Show full instructions')}
          </SecondaryText>
          <Icon source={isFull ? ChevronUp : ChevronDown} size={13} color="mutedForeground" />
        </Disclosure>
      )}
    </Panel>
  );
}

/** Shows the notes that this step has used. */
function SteeringReceipt({ card, stepKey }: { card: PlanCardSession; stepKey: string }) {
  const text = usePlanText();
  // The selector returns the stored list itself, and the filter runs afterwards, so that selecting
  // doesn't create a new array each time.
  const usedNotes = useStore(card.state, ({ notes }) => notes).filter(
    (note) => note.consumedByStepKey === stepKey,
  );
  // Without this, the coloured border and the heading would appear for steps that used no notes.
  if (usedNotes.length === 0) return null;
  return (
    <View style={styles.receipt}>
      <PlanEyebrow color={PLAN_ACCENT}>{text('YOU STEERED THIS STEP')}</PlanEyebrow>
      {usedNotes.map((note) => (
        <SecondaryText key={note.id} color="foreground">
          {note.text}
        </SecondaryText>
      ))}
    </View>
  );
}

/**
 * `StepBody` mounts this only while the card is editable, so the buttons don't check that
 * themselves. Workbench steps get no buttons for editing or the model, as their settings are
 * edited in the panel above.
 */
function StepActions({ card, step: { key, title, mode }, run: { status } }: StepProps) {
  const { t } = useLocalization();
  const text = usePlanText();
  // With completed steps a, b and c, retrying b asks first because c would be replaced. Retrying c
  // starts at once.
  const askToReplace = useAskToReplace(card);
  // The last remaining step has no delete button, so a plan can't be emptied from here.
  const isOnlyStep = useStore(card.state, ({ plan }) => plan.steps.length === 1);
  const open = (kind: 'editor' | 'model') => patch(card.state, { sheet: { kind, key } });
  // The step's title is the alert's message, so the user sees what will go. Only the destructive
  // button removes it.
  const askToDelete = () =>
    showAlert(text('Delete'), title, [
      { text: t('actions.cancel'), style: 'cancel' },
      { text: text('Delete'), style: 'destructive', onPress: () => removeStep(card, key) },
    ]);

  // Retry needs a finished run, whether completed or failed. Its accessibility label includes the
  // title, since the buttons of several steps would otherwise sound the same.
  return (
    <Row gap={6} style={layout.wrap}>
      {mode !== 'workbench' && (
        <TintButton icon={Pencil} label={text('Edit')} haptic="lightImpact" onPress={() => open('editor')} />
      )}
      {mode !== 'workbench' && (
        <TintButton
          icon={Box}
          label={text('Change model')}
          haptic="lightImpact"
          onPress={() => open('model')}
        />
      )}
      {(status === 'completed' || status === 'failed') && (
        <TintButton
          icon={RotateCcw}
          label={t('actions.retry')}
          accessibilityLabel={`${t('actions.retry')}: ${title}`}
          color={status === 'failed' ? PLAN_RED : PLAN_ACCENT}
          tintOpacity={0.1}
          onPress={() => askToReplace(() => resumePlan(card, key), key)}
        />
      )}
      {!isOnlyStep && (
        <TintButton
          icon={Trash}
          label={text('Delete')}
          color={PLAN_RED}
          tintOpacity={0.08}
          haptic="lightImpact"
          onPress={askToDelete}
        />
      )}
    </Row>
  );
}

/**
 * The start-side padding and border follow the writing direction, so the line moves to the right
 * in right-to-left languages.
 */
const styles = StyleSheet.create({
  body: { gap: 10, paddingBottom: 10 },
  receipt: { gap: 3, paddingStart: 10, borderStartWidth: 2, borderColor: PLAN_ACCENT },
});
