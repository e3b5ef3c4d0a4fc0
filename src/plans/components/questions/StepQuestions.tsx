/*
 * Wraps a step's questions in a panel with a heading, the reason or error, and a countdown when
 * one is running. Two states are combined: the clarification tells whether the questions are still
 * open, and the step's entry in the card's store holds the drafts and the progress of sending the
 * answer. Edits, answers and a cancelled countdown go back through the run controls with the card
 * and the step's key.
 */
import Search from 'lucide-react-native/icons/search';
import Sparkles from 'lucide-react-native/icons/sparkles';
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import { View } from 'react-native';
import type { PlanStep } from '@/plans/data/planDocument';
import { type PlanCardSession, useRunId } from '@/plans/stores/planCard';
import {
  answerStepClarification,
  changeStepDrafts,
  dismissClarifyCountdown,
} from '@/plans/stores/runControls';
import { useStore } from '@/services/createStore';
import type { PlanStepClarification } from '@/turns/data/marks/planQuestions';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { usePlanText } from '../planLook';
import { layout, Panel, PlanNote } from '../planParts';
import { ClarifyCountdown } from './ClarifyCountdown';
import { PlanQuestionList } from './PlanQuestionList';

type Props = { card: PlanCardSession; step: PlanStep; clarification: PlanStepClarification };

/** Shows what a step is waiting for: answers to its questions, or a decision after it has failed. */
export function StepQuestions({ card, step: { key, title }, clarification }: Props) {
  const { kind, status, reason, error, autoResolved } = clarification;
  const text = usePlanText();
  // Without a run id there is nothing to answer to. The list then gets no `onSubmit` and is
  // disabled, the countdown is left out, the error isn't announced as an alert, and a pending step
  // gets the note at the bottom.
  const canAnswer = useRunId(card) !== null;
  // Selects just this step's entry, which may be undefined. That is why the drafts fall back to an
  // empty object and `answer` is read with `?.`.
  const question = useStore(card.state, ({ seenQuestions }) => seenQuestions[key]);
  const isPending = status === 'pending';
  const isFailure = kind === 'failure';
  // Tracks the sending of the answer ('counting', 'sending' or 'refused'), apart from `status`,
  // which belongs to the questions.
  const answer = question?.answer;

  // While the step is pending, a non-blank `reason` is the heading, and otherwise one is built
  // from the title: a failed step called Draft gives '"Draft" failed'. Afterwards `autoResolved`
  // is checked before `status`, so a timeout isn't reported as skipped or answered by the user.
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

  // A failed step needs an answer before it can continue, so its button shows the count even at
  // zero, as in 'Continue (0/1)', where other steps offer to continue with defaults. 'Stop the
  // run' has no handler of its own: it is the list's skip button, which reaches
  // `answerStepClarification` with every question skipped. `reason` moves from the heading to a
  // note below it once the step is no longer pending.
  return (
    <View style={layout.stack}>
      {isPending && canAnswer && answer?.status === 'counting' && (
        <ClarifyCountdown
          until={answer.until}
          questionText={clarification.questions.map((one) => one.question).join(' ')}
          onCancel={() => dismissClarifyCountdown(card, key)}
        />
      )}
      <Panel style={layout.loose}>
        <View style={layout.tight}>
          <PlanNote
            role="heading"
            aria-level={4}
            icon={isFailure ? TriangleAlert : Sparkles}
            iconColor={isFailure ? 'destructive' : 'primary'}
            size={13}
            weight="semiBold"
            color="foreground"
          >
            {heading()}
          </PlanNote>
          {isPending && error ? (
            // The run waits for the user, who may not be looking.
            <SecondaryText role={canAnswer ? 'alert' : undefined} numberOfLines={4}>
              {error}
            </SecondaryText>
          ) : null}
          {!isPending && reason ? <PlanNote icon={Search}>{reason}</PlanNote> : null}
        </View>
        <PlanQuestionList
          payload={clarification}
          drafts={question?.drafts ?? {}}
          onChangeDrafts={(next) => changeStepDrafts(card, key, next)}
          isSubmitting={answer?.status === 'sending'}
          onSubmit={canAnswer ? (result) => answerStepClarification(card, key, result) : undefined}
          submitLabel={(answered, total) =>
            answered > 0 || isFailure
              ? text('Continue ({{p0}}/{{p1}})', { p0: answered, p1: total })
              : text('Continue with defaults')
          }
          needsAnswer={isFailure}
          skipLabel={text(isFailure ? 'Stop the run' : 'Skip — continue with best guesses')}
          busyLabel={text('Resuming…')}
        />
      </Panel>
      {isPending && !canAnswer && (
        <SecondaryText>
          {text(
            "This run is no longer active, so these questions can't be answered. Re-run the plan to try again.",
          )}
        </SecondaryText>
      )}
      {answer?.status === 'refused' && (
        <SecondaryText role="alert" color="destructive">
          {answer.error}
        </SecondaryText>
      )}
    </View>
  );
}
