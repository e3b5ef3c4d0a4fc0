import Search from 'lucide-react-native/icons/search';
import Sparkles from 'lucide-react-native/icons/sparkles';
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import { View } from 'react-native';
import {
  PLAN_STEP_CLARIFY_AUTO_PROCEED_MS,
  type PlanStepClarification,
} from '@/chat/data/markers/planQuestions';
import type { PlanStep } from '@/plans/data/planDocument';
import type { QuestionListResult } from '@/plans/data/questions/answerDrafts';
import type { PlanCardSession } from '@/plans/stores/planCard';
import { answerStepClarification, dismissClarifyCountdown } from '@/plans/stores/runControls';
import { useStore } from '@/services/createStore';
import { usePlanText } from '../planLook';
import { layout, Note, Panel, Small } from '../planParts';
import { ClarifyCountdown } from './ClarifyCountdown';
import { PlanQuestionList } from './PlanQuestionList';

type Props = { card: PlanCardSession; step: PlanStep; clarification: PlanStepClarification };

/** What a step waits for: answers to its questions, or a word on its failure. */
export function StepQuestions({ card, step: { key, title }, clarification }: Props) {
  const { kind, status, reason, error, autoResolved, questions } = clarification;
  const text = usePlanText();
  const hasRun = useStore(card.state, ({ runId }) => runId !== null);
  const isSubmitting = useStore(card.state, ({ answeringKey }) => answeringKey === key);
  const isHeld = useStore(card.state, ({ heldCountdowns }) => heldCountdowns.includes(key));
  const answerError = useStore(card.state, ({ answerErrors }) => answerErrors[key]);
  const isPending = status === 'pending';
  const isFailure = kind === 'failure';
  const submit = (result: QuestionListResult) => answerStepClarification(card, key, result);
  // A step that asks again begins with a full countdown and empty fields.
  const asked = questions.map(({ id }) => id).join();

  function heading() {
    if (isPending)
      return (
        reason?.trim() || text(isFailure ? '"{{p0}}" failed' : '"{{p0}}" needs your input', { p0: title })
      );
    if (autoResolved) return text('No answer in time — continued with the assumptions below');
    return text(
      status === 'skipped'
        ? 'Questions skipped — continued with best guesses'
        : 'Answers folded into this step',
    );
  }

  return (
    <View key={asked} style={layout.stack}>
      {isPending && hasRun && !isSubmitting && !isHeld && !answerError && (
        <ClarifyCountdown
          durationMs={PLAN_STEP_CLARIFY_AUTO_PROCEED_MS}
          onElapsed={() => submit({ answers: [], skipAll: true })}
          onCancel={() => dismissClarifyCountdown(card, key)}
        />
      )}
      <Panel style={layout.loose}>
        <View style={layout.tight}>
          <Note
            role="heading"
            icon={isFailure ? TriangleAlert : Sparkles}
            iconColor={isFailure ? 'destructive' : 'primary'}
            size={13}
            weight="semiBold"
            color="foreground"
          >
            {heading()}
          </Note>
          {isPending && error ? <Small numberOfLines={4}>{error}</Small> : null}
          {!isPending && reason ? <Note icon={Search}>{reason}</Note> : null}
        </View>
        <PlanQuestionList
          payload={clarification}
          isSubmitting={isSubmitting}
          onSubmit={hasRun ? submit : undefined}
          submitLabel={(p0, p1) =>
            p0 > 0 ? text('Continue ({{p0}}/{{p1}})', { p0, p1 }) : text('Continue with defaults')
          }
          skipLabel={text(isFailure ? 'Stop the run' : 'Skip — continue with best guesses')}
          busyLabel={text('Resuming…')}
        />
      </Panel>
      {isPending && !hasRun && (
        <Small>
          {text(
            "This run is no longer active, so these questions can't be answered. Re-run the plan to try again.",
          )}
        </Small>
      )}
      {answerError ? (
        <Small role="alert" color="destructive">
          {answerError}
        </Small>
      ) : null}
    </View>
  );
}
