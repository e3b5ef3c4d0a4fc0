import type { Store } from '@/services/createStore';
import { isSame } from '@/services/mergeChange';
import { patch, type Stop, viewOf, watch } from '@/services/watchStores';
import type { PlanDocument } from '../data/planDocument';
import { runIdOf } from '../data/run/runState';
import { pendingNotes, withNotesUsed } from '../data/run/steeringNotes';
import type { PlanCardSession, PlanCardState } from './planCard';
import type { SeenQuestion } from './stepQuestions';

type Card = Pick<PlanCardSession, 'state' | 'typed'>;

/** The state of the plan in which the card has each field. */
const FIELD_IN = { instruction: 'idle', note: 'running' } as const;
const FIELDS = ['instruction', 'note'] as const;

const hiddenFields = ({ state, typed }: Card) =>
  FIELDS.filter((name) => state.snapshot().runState !== FIELD_IN[name]).map((name) => typed[name]);

/** Returns the notes that no step will use any more, because the run has ended or continues as a new one. */
const unusedNotes = ({ runState, notes }: PlanCardState) =>
  runState === 'running' ? [] : pendingNotes(notes).map(({ text }) => text);

const joined = (words: string[]) => words.filter((text) => text.trim()).join('\n\n');

/**
 * Everything that the user has written for the plan and that can't reach it from its own place. The card shows it, so
 * that it can be copied or sent after all. Text from a hidden field is back in that field when it appears again.
 */
export const lateTextOf = (card: Card): Store<string> =>
  viewOf(
    [card.state, ...Object.values(card.typed)],
    () =>
      joined([
        ...[card.typed.late, ...hiddenFields(card)].map((field) => field.snapshot()),
        ...unusedNotes(card.state.snapshot()),
      ]),
    (words) => {
      for (const field of hiddenFields(card)) field.set('');
      const { runState, notes } = card.state.snapshot();
      if (runState !== 'running') patch(card.state, { notes: withNotesUsed(notes) });
      card.typed.late.set(words);
    },
  );

/** Returns the name of the field that the card has now. */
export const shownField = (state: PlanCardState) =>
  FIELDS.find(
    (name) => FIELD_IN[name] === state.runState && (runIdOf(state) || name !== 'note') && !state.isAmending,
  );

/** Moves the text to the field that the card has now, so that the user can send it. */
export function moveLateTextToField(card: Card) {
  const name = shownField(card.state.snapshot());
  const late = lateTextOf(card);
  const words = late.snapshot();
  if (!name) return;
  late.set('');
  // The fields have a single line.
  card.typed[name].set((typed) => [typed, words].join(' ').replace(/\s+/g, ' ').trim());
}

export const addLateText = ({ typed: { late } }: Pick<Card, 'typed'>, words: string[]) =>
  late.set(joined([late.snapshot(), ...words]));

/** Returns everything on the card that the user has written and the service doesn't have. */
export function unsentTextOn({ state, typed, saver }: PlanCardSession) {
  const { plan, storedPlan, questions } = state.snapshot();
  const edits = saver.status.snapshot() === 'idle' ? [] : textOfEdits(plan, storedPlan);
  const answers = Object.values(questions).flatMap((question) =>
    Object.values(question?.drafts ?? {}).map((draft) => draft?.text ?? ''),
  );
  return joined([...edits, ...Object.values(typed).map((field) => field.snapshot()), ...answers]);
}

/** Call this before a new run begins, because that doesn't know the notes for the last one. */
export const keepUnusedNotes = (card: Card) => addLateText(card, unusedNotes(card.state.snapshot()));

/** Returns the title of each step that the user has changed, and its instructions if they are changed too. */
export function textOfEdits(edited: PlanDocument, before: PlanDocument) {
  const keys = new Set([...edited.steps, ...before.steps].map(({ key }) => key));
  return [...keys].flatMap((key) => {
    const [step, earlier] = [edited, before].map(({ steps }) => steps.find((one) => one.key === key));
    if (isSame(step, earlier)) return [];
    const { title, prompt } = step ?? earlier ?? {};
    return [title, prompt !== earlier?.prompt && prompt].filter(Boolean).join('\n');
  });
}

/**
 * Moves unsent answers to the late text when they can't be sent any more, because the question was answered elsewhere
 * or the step has ended.
 */
export function startMovingLateAnswers(card: PlanCardSession): Stop {
  let known = card.state.snapshot().questions;
  return watch([card.state], () => {
    const state = card.state.snapshot();
    const late = Object.entries(known).filter(([key, question]) => question && isLate(state, key, question));
    known = state.questions;
    if (late.length === 0) return;
    known = { ...known };
    for (const [key, question] of late) if (known[key]?.asked === question?.asked) delete known[key];
    patch(card.state, { questions: known });
    addLateText(
      card,
      late.flatMap(([key, question]) => (question ? unreceivedAnswers(state, key, question) : [])),
    );
  });
}

/** While answers are being sent, the response decides what happens to them. */
function isLate({ questions, outputs }: PlanCardState, key: string, { asked, answer }: SeenQuestion) {
  if (answer.status === 'sending') return false;
  const { status, clarification } = outputs[key] ?? {};
  const hasEnded = status === 'completed' || status === 'failed' || status === 'skipped';
  const isAnswered = clarification !== undefined && clarification.status !== 'pending';
  return questions[key]?.asked !== asked || hasEnded || isAnswered;
}

/** Leaves out answers that the service has received, although its response was lost. */
function unreceivedAnswers({ outputs }: PlanCardState, key: string, { drafts }: SeenQuestion) {
  const heard = outputs[key]?.clarification?.answers ?? [];
  return Object.values(drafts)
    .map((draft) => draft?.text.trim() ?? '')
    .filter((text) => !heard.some(({ answer }) => answer.includes(text)));
}
