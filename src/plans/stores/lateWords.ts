import { isSame } from '@/services/mergeChange';
import { patch, type Stop, watch } from '@/services/watchStores';
import type { PlanDocument } from '../data/planDocument';
import type { PlanCardSession, PlanCardState } from './planCard';
import type { SeenQuestion } from './stepQuestions';

/** Words that came too late for the plan stay on the card, to be read and copied. */
export const keepLateWords = ({ typed: { late } }: Pick<PlanCardSession, 'typed'>, words: string[]) =>
  late.set([late.snapshot(), ...words].filter(Boolean).join('\n\n'));

/** What the user has changed in the plan's steps. A step of which only settings were changed is named. */
export function editedWords(edited: PlanDocument, before: PlanDocument) {
  const keys = new Set([...edited.steps, ...before.steps].map(({ key }) => key));
  return [...keys].flatMap((key) => {
    const [step, earlier] = [edited, before].map(({ steps }) => steps.find((one) => one.key === key));
    if (isSame(step, earlier)) return [];
    const { title, prompt } = step ?? earlier ?? {};
    return [title, prompt !== earlier?.prompt && prompt].filter(Boolean).join('\n');
  });
}

/** What was being written to a question goes there when somebody else has answered it, or the run has ended. */
export function startKeepingLateAnswers(card: PlanCardSession): Stop {
  let known = card.state.snapshot().questions;
  return watch([card.state], () => {
    const state = card.state.snapshot();
    const late = Object.entries(known).filter(([key, question]) => question && isLate(state, key, question));
    known = state.questions;
    if (late.length === 0) return;
    known = { ...known };
    for (const [key, question] of late) if (known[key]?.asked === question?.asked) delete known[key];
    patch(card.state, { questions: known });
    keepLateWords(
      card,
      late.flatMap(([key, question]) => (question ? unheardWords(state, key, question) : [])),
    );
  });
}

/** What is on its way is told of by the answer to it. */
function isLate({ questions, outputs }: PlanCardState, key: string, { asked, answer }: SeenQuestion) {
  if (answer.status === 'sending') return false;
  const { status, clarification } = outputs[key] ?? {};
  const hasEnded = status === 'completed' || status === 'failed' || status === 'skipped';
  const isAnswered = clarification !== undefined && clarification.status !== 'pending';
  return questions[key]?.asked !== asked || hasEnded || isAnswered;
}

/** Without those that arrived although their answer was lost. */
function unheardWords({ outputs }: PlanCardState, key: string, { drafts }: SeenQuestion) {
  const heard = outputs[key]?.clarification?.answers ?? [];
  return Object.values(drafts)
    .map((draft) => draft?.text.trim() ?? '')
    .filter((text) => !heard.some(({ answer }) => answer.includes(text)));
}
