import { isSame, mergeChange } from '@/services/mergeChange';
import { unsentForm } from '@/services/unsent';
import { patch, type Stop, stopAll, watch } from '@/services/watchStores';
import type { PlanDocument } from '../data/planDocument';
import type { AnswerDrafts } from '../data/questions/answerDrafts';
import { addLateText, textOfEdits } from './lateText';
import { isEditable, type PlanCardSession } from './planCard';
import { updatePlan } from './planEdits';
import { openQuestionsOf, type SeenQuestions } from './stepQuestions';

/** `asked`: the ids of the questions. */
type StartedAnswers = { asked: string; drafts: AnswerDrafts };

/** `late` came too late for the plan. */
type UnsentWork = Record<keyof PlanCardSession['typed'], string> & {
  /** By the key of the step. */
  answers: Record<string, StartedAnswers>;
  /** The plan with unsent edits, and the service's plan before them. */
  edit: { plan: PlanDocument; before: PlanDocument } | null;
};

const NOTHING: UnsentWork = { instruction: '', note: '', late: '', answers: {}, edit: null };

function unsentWorkOn({ state, typed, saver }: PlanCardSession): UnsentWork {
  const { seenQuestions, plan, storedPlan: before } = state.snapshot();
  const startedAnswers = Object.entries(seenQuestions).flatMap(([key, question]) =>
    question && Object.keys(question.drafts).length > 0
      ? [[key, { asked: question.asked, drafts: question.drafts }]]
      : [],
  );
  return {
    instruction: typed.instruction.snapshot(),
    note: typed.note.snapshot(),
    late: typed.late.snapshot(),
    answers: Object.fromEntries(startedAnswers),
    edit: saver.status.snapshot() === 'idle' ? null : { plan, before },
  };
}

/** Stores the user's unsent work on the device, and restores it after a restart. */
export function startStoringUnsentWork(card: PlanCardSession): Stop {
  if (!card.messageId) return () => {};
  const { state, typed, saver } = card;
  const form = unsentForm<UnsentWork>(card.messageId, 'plan');
  let lastStored = NOTHING;

  function store() {
    const unsentWork = unsentWorkOn(card);
    if (isSame(unsentWork, lastStored)) return;
    lastStored = unsentWork;
    form.change(unsentWork, NOTHING);
  }
  /** Only fills what was empty on the card, and still is. */
  function restore() {
    const stored = { ...NOTHING, ...form.store.snapshot().changes };
    if (isSame(stored, lastStored)) return;
    const previous = lastStored;
    lastStored = stored;
    for (const name of ['instruction', 'note', 'late'] as const)
      if (!previous[name]) typed[name].set((typedText) => typedText || stored[name]);
    for (const [key, answers] of Object.entries(stored.answers))
      if (!previous.answers[key]) restoreAnswers(card, key, answers);
    if (stored.edit && !previous.edit) restoreEdit(card, stored.edit);
  }
  return stopAll([
    watch([form.store], restore),
    watch([state, saver.status, ...Object.values(typed)], store),
  ]);
}

/**
 * Opens the step with the questions again, unless the user is answering those of another. Without a countdown, the run
 * waits for the user.
 */
function restoreAnswers({ state }: PlanCardSession, key: string, { asked, drafts }: StartedAnswers) {
  const cardState = state.snapshot();
  const keyToExpand =
    cardState.expandedKey !== null && openQuestionsOf(cardState, cardState.expandedKey)
      ? cardState.expandedKey
      : key;
  const question: SeenQuestions = { asked, drafts, answer: { status: 'untimed' } };
  patch(state, { expandedKey: keyToExpand, seenQuestions: { ...cardState.seenQuestions, [key]: question } });
}

/** Sends the restored edits. If the plan can't be edited any more, their text is shown as late. */
function restoreEdit(card: PlanCardSession, { plan, before }: NonNullable<UnsentWork['edit']>) {
  const currentPlan = card.state.snapshot().plan;
  if (isSame(mergeChange(plan, before, currentPlan), currentPlan)) return;
  if (isEditable(card)) updatePlan(card, (current) => mergeChange(plan, before, current));
  else addLateText(card, textOfEdits(plan, before));
}
