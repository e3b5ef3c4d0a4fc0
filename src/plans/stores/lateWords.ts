import type { Store } from '@/services/createStore';
import { isSame } from '@/services/mergeChange';
import { patch, type Stop, viewOf, watch } from '@/services/watchStores';
import type { PlanDocument } from '../data/planDocument';
import { runIdOf } from '../data/run/runState';
import { pendingNotes, withNotesPutAside } from '../data/run/steeringNotes';
import type { PlanCardSession, PlanCardState } from './planCard';
import type { SeenQuestion } from './stepQuestions';

type Card = Pick<PlanCardSession, 'state' | 'typed'>;

/** In which state of the plan each field is on the card. */
const FIELD_IN = { instruction: 'idle', note: 'running' } as const;
const FIELDS = ['instruction', 'note'] as const;

const missingFields = ({ state, typed }: Card) =>
  FIELDS.filter((name) => state.snapshot().runState !== FIELD_IN[name]).map((name) => typed[name]);

/** Directions for a run that is over, or that goes on as a new one: no step takes them up any more. */
const unusedNotes = ({ runState, notes }: PlanCardState) =>
  runState === 'running' ? [] : pendingNotes(notes).map(({ text }) => text);

const joined = (words: string[]) => words.filter((text) => text.trim()).join('\n\n');

/**
 * All that the user has written for the plan and that doesn't reach it from where it stands. It shows on the card, to
 * be copied or sent after all. What waits for its field is in it again when that comes back.
 */
export const lateWordsOf = (card: Card): Store<string> =>
  viewOf(
    [card.state, ...Object.values(card.typed)],
    () =>
      joined([
        ...[card.typed.late, ...missingFields(card)].map((field) => field.snapshot()),
        ...unusedNotes(card.state.snapshot()),
      ]),
    (words) => {
      for (const field of missingFields(card)) field.set('');
      const { runState, notes } = card.state.snapshot();
      if (runState !== 'running') patch(card.state, { notes: withNotesPutAside(notes) });
      card.typed.late.set(words);
    },
  );

/** The field that is on the card now. */
export const openField = (state: PlanCardState) =>
  FIELDS.find(
    (name) => FIELD_IN[name] === state.runState && (runIdOf(state) || name !== 'note') && !state.isAmending,
  );

/** Moves the words to the field that is there, for their user to send them. */
export function takeUpLateWords(card: Card) {
  const name = openField(card.state.snapshot());
  const late = lateWordsOf(card);
  const words = late.snapshot();
  if (!name) return;
  late.set('');
  // The fields have one line.
  card.typed[name].set((typed) => [typed, words].join(' ').replace(/\s+/g, ' ').trim());
}

export const keepLateWords = ({ typed: { late } }: Pick<Card, 'typed'>, words: string[]) =>
  late.set(joined([late.snapshot(), ...words]));

/** All that the user hasn't sent, wherever it stands on the card. */
export function writtenOn({ state, typed }: Card) {
  const answers = Object.values(state.snapshot().questions).flatMap((question) =>
    Object.values(question?.drafts ?? {}).map((draft) => draft?.text ?? ''),
  );
  return joined([...Object.values(typed).map((field) => field.snapshot()), ...answers]);
}

/** To be called before a new run begins: it knows nothing of the last one's directions. */
export const keepUnusedNotes = (card: Card) => keepLateWords(card, unusedNotes(card.state.snapshot()));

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
