import { OTHER_ANSWER } from '@/chat/activity/data/questionnaireAnswers';
import { getCardLayout } from '@/chat/activity/data/questions/cardLayout';
import type { Store } from '@/services/createStore';
import { debounce } from '@/services/timing';
import { patch } from '@/services/watchStores';
import type { HarnessQuestion } from '@/turns/data/turnTypes';
import { type CardState, editDraft } from './cardState';

const AUTO_ADVANCE_MS = 220;

/**
 * Moves through the steps of a question card, up to a review (`reviewing`). From there, the user can change an answer
 * (`editing`), and then returns to the review.
 */
export function createCardSteps(state: Store<CardState>, questions: HarnessQuestion[]) {
  const draft = () => state.snapshot().draft;
  const layout = () => getCardLayout(questions, draft(), state.snapshot().showAdvanced);

  const advanceSoon = debounce(() => {
    const { stepIndex, isLastStep } = layout();
    if (draft().editing) goToStep(stepIndex, true);
    else if (!isLastStep) goToStep(stepIndex + 1);
  }, AUTO_ADVANCE_MS);

  /** `reviewing` shows the review instead of a step. `stepId` is the id of the step's first question. */
  function goToStep(index: number, reviewing = false) {
    advanceSoon.cancel();
    editDraft(state, { stepId: layout().steps[index]?.[0]?.id, reviewing, editing: false });
  }

  return {
    layout,
    goToStep,
    cancelAutoAdvance: advanceSoon.cancel,

    editAnswer({ id, advanced }: HarnessQuestion) {
      advanceSoon.cancel();
      if (advanced) patch(state, { showAdvanced: true });
      editDraft(state, { stepId: id, reviewing: false, editing: true });
    },

    /** With `advance`, a single choice can lead to the next step, or back to the review. */
    pick({ id, kind }: HarnessQuestion, answer: string | string[], advance = false) {
      const { answers, manual } = draft();
      // `inferred` has an entry for each question that was answered from the composer's text. This one no longer is.
      const { [id]: _, ...inferred } = state.snapshot().inferred;
      patch(state, { inferred, errorText: '' });
      editDraft(state, { answers: { ...answers, [id]: answer }, manual: [...new Set([...manual, id])] });

      const { atSubmitPoint, isLastStep, step } = layout();
      const isCompleteChoice = advance && kind === 'single_select' && answer !== OTHER_ANSWER;
      if (isCompleteChoice && !atSubmitPoint && !isLastStep && step.length === 1) advanceSoon();
      else advanceSoon.cancel();
    },

    toggleAdvanced() {
      advanceSoon.cancel();
      const showAdvanced = !state.snapshot().showAdvanced;
      const [current] = layout().step;
      patch(state, { showAdvanced });
      // If this hides the current question, show the first step.
      if (!current || (current.advanced && !showAdvanced)) editDraft(state, { stepId: undefined });
    },
  };
}
