import { PLAN_STEP_CLARIFY_AUTO_PROCEED_MS } from '@/turns/data/marks/planQuestions';
import type { AnswerDrafts } from '../data/questions/answerDrafts';
import { runIdOf } from '../data/run/runState';
import type { PlanCardState } from './planCard';

/** A step's questions, from when the user first sees them. */
export type SeenQuestions = {
  /** The questions' ids, as one text. Different questions get new `SeenQuestions`. */
  asked: string;
  drafts: AnswerDrafts;
  /** "counting": at `until`, the run continues with the default answers. "untimed": it waits for the user. */
  answer:
    | { status: 'counting'; until: number }
    | { status: 'untimed' }
    | { status: 'sending' }
    | { status: 'refused'; error: string };
};

type CardState = Pick<
  PlanCardState,
  'plan' | 'outputs' | 'run' | 'isShown' | 'expandedKey' | 'seenQuestions'
>;

export function openQuestionsOf({ outputs }: Pick<CardState, 'outputs'>, key: string) {
  const { status, clarification } = outputs[key] ?? {};
  return status === 'needs_input' && clarification?.status === 'pending' ? clarification : null;
}

/**
 * Prepares questions for a new card. Those with a countdown are left out, so that it starts again. The others wait for
 * the user.
 */
export const questionsWithoutCountdown = (
  questions: CardState['seenQuestions'],
): CardState['seenQuestions'] =>
  Object.fromEntries(
    Object.entries(questions).flatMap(([key, question]) =>
      question && question.answer.status !== 'counting'
        ? [[key, { ...question, answer: { status: 'untimed' } }]]
        : [],
    ),
  );

const idsOf = (state: CardState, key: string) =>
  openQuestionsOf(state, key)
    ?.questions.map(({ id }) => id)
    .join();

/** Whether the step has new questions that the user can see and answer. Answers need the run's id. */
const hasNewQuestions = (state: CardState, key: string) => {
  const questionIds = idsOf(state, key);
  const canAnswer = state.isShown && runIdOf(state) !== null;
  return canAnswer && questionIds !== undefined && state.seenQuestions[key]?.asked !== questionIds;
};

/** If the step's questions are shown for the first time, their countdown starts, unless the step has failed. */
export function withExpandedStep(
  state: CardState,
  key: string | null,
): Pick<CardState, 'expandedKey' | 'seenQuestions'> {
  if (key === null || !hasNewQuestions(state, key))
    return { expandedKey: key, seenQuestions: state.seenQuestions };
  const until = Date.now() + PLAN_STEP_CLARIFY_AUTO_PROCEED_MS;
  // If a step has failed, the run would stop without an answer, so it waits.
  const hasFailed = openQuestionsOf(state, key)?.kind === 'failure';
  const question: SeenQuestions = {
    asked: idsOf(state, key) ?? '',
    drafts: {},
    answer: hasFailed ? { status: 'untimed' } : { status: 'counting', until },
  };
  return { expandedKey: key, seenQuestions: { ...state.seenQuestions, [key]: question } };
}

/**
 * Decides which step is expanded after the run has changed. The first that applies:
 * 1. the expanded step, while it has open questions
 * 2. a step with questions that the user hasn't seen
 * 3. `latestKey`, the step that has just begun or asked something
 * 4. the step that was expanded before.
 */
export function chooseExpandedStep(state: CardState, latestKey: string | null = null) {
  const { plan, expandedKey } = state;
  const isAnswering = expandedKey !== null && openQuestionsOf(state, expandedKey) !== null;
  const unseen = plan.steps.find(({ key }) => hasNewQuestions(state, key))?.key;
  return withExpandedStep(state, isAnswering ? expandedKey : (unseen ?? latestKey ?? expandedKey));
}
