import { PLAN_STEP_CLARIFY_AUTO_PROCEED_MS } from '@/turns/data/marks/planQuestions';
import type { AnswerDrafts } from '../data/questions/answerDrafts';
import { runIdOf } from '../data/run/runState';
import type { PlanCardState } from './planCard';

/** What the card holds of a step's questions, from when the user first had them in view. */
export type SeenQuestion = {
  /** The ids of the questions: a step that asks something else begins afresh. */
  asked: string;
  drafts: AnswerDrafts;
  answer: /** The run goes on with the assumptions at that time. */
    | { status: 'counting'; until: number }
    /** The run waits for the user, however long it takes. */
    | { status: 'held' }
    | { status: 'sending' }
    | { status: 'refused'; error: string };
};

type Shown = Pick<PlanCardState, 'plan' | 'outputs' | 'run' | 'isShown' | 'expandedKey' | 'questions'>;

/** The questions for which the step waits. */
export function openQuestionOf({ outputs }: Pick<Shown, 'outputs'>, key: string) {
  const { status, clarification } = outputs[key] ?? {};
  return status === 'needs_input' && clarification?.status === 'pending' ? clarification : null;
}

/** Those for which the run waits. The time for the others begins anew when they are seen again. */
export const begunQuestions = (questions: Shown['questions']): Shown['questions'] =>
  Object.fromEntries(
    Object.entries(questions).flatMap(([key, question]) =>
      question && question.answer.status !== 'counting'
        ? [[key, { ...question, answer: { status: 'held' } }]]
        : [],
    ),
  );

const idsOf = (state: Shown, key: string) =>
  openQuestionOf(state, key)
    ?.questions.map(({ id }) => id)
    .join();

/** Whether it is time to show the step's questions. Only a run that is known can take an answer. */
const isUnseen = (state: Shown, key: string) => {
  const asked = idsOf(state, key);
  const canAnswer = state.isShown && runIdOf(state) !== null;
  return canAnswer && asked !== undefined && state.questions[key]?.asked !== asked;
};

/** With the step open, or none. Its questions begin to count when they come into view. */
export function withStepOpen(state: Shown, key: string | null): Pick<Shown, 'expandedKey' | 'questions'> {
  if (key === null || !isUnseen(state, key)) return { expandedKey: key, questions: state.questions };
  const until = Date.now() + PLAN_STEP_CLARIFY_AUTO_PROCEED_MS;
  const question: SeenQuestion = {
    asked: idsOf(state, key) ?? '',
    drafts: {},
    answer: { status: 'counting', until },
  };
  return { expandedKey: key, questions: { ...state.questions, [key]: question } };
}

/**
 * Which step is open once the run has turned to one, or has told of something else. Questions that are open stay
 * so until they are answered; then come those that the user hasn't seen yet, and only then the step at work.
 */
export function openedStep(state: Shown, turnedTo: string | null = null) {
  const { plan, expandedKey } = state;
  const isAnswering = expandedKey !== null && openQuestionOf(state, expandedKey) !== null;
  const unseen = plan.steps.find(({ key }) => isUnseen(state, key))?.key;
  return withStepOpen(state, isAnswering ? expandedKey : (unseen ?? turnedTo ?? expandedKey));
}
