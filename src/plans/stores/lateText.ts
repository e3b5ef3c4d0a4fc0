import type { Store } from '@/services/createStore';
import { isSame } from '@/services/mergeChange';
import { derivedStore, patch, type Stop, watch } from '@/services/watchStores';
import type { PlanDocument } from '../data/planDocument';
import { runIdOf } from '../data/run/runState';
import { pendingNotes, withNotesUsed } from '../data/run/steeringNotes';
import type { PlanCardSession, PlanCardState } from './planCard';
import type { SeenQuestions } from './stepQuestions';

// Late text is what the user has written for a plan that can't use it any more, such as a note to a run that has ended.

type Card = Pick<PlanCardSession, 'state' | 'typed'>;

/** The field for changes is shown before a run, and the one for notes during it. */
const SHOWN_IN_STATE = { instruction: 'idle', note: 'running' } as const;
const FIELDS = ['instruction', 'note'] as const;

const hiddenFields = ({ state, typed }: Card) =>
  FIELDS.filter((name) => state.snapshot().runState !== SHOWN_IN_STATE[name]).map((name) => typed[name]);

/** A paused run still uses its notes, for the next step. */
const mayUseNotes = ({ runState }: PlanCardState) => runState === 'running' || runState === 'paused';

const unusedNotes = (state: PlanCardState) =>
  mayUseNotes(state) ? [] : pendingNotes(state.notes).map(({ text }) => text);

const joinTexts = (texts: string[]) => texts.filter((text) => text.trim()).join('\n\n');

/**
 * Returns all late text of a card: `typed.late`, the text of a hidden field, and notes that no step will use. If the
 * user edits it, all of it moves to `typed.late`.
 */
export const lateTextOf = (card: Card): Store<string> =>
  derivedStore(
    [card.state, ...Object.values(card.typed)],
    () =>
      joinTexts([
        ...[card.typed.late, ...hiddenFields(card)].map((field) => field.snapshot()),
        ...unusedNotes(card.state.snapshot()),
      ]),
    (text) => {
      for (const field of hiddenFields(card)) field.set('');
      const state = card.state.snapshot();
      if (!mayUseNotes(state)) patch(card.state, { notes: withNotesUsed(state.notes) });
      card.typed.late.set(text);
    },
  );

/** Returns the name of the visible field, if any. Notes need the run's id. */
export const shownField = (state: PlanCardState) =>
  FIELDS.find(
    (name) =>
      SHOWN_IN_STATE[name] === state.runState &&
      (name === 'instruction' || runIdOf(state)) &&
      !state.isAmending,
  );

export function moveLateTextToField(card: Card) {
  const name = shownField(card.state.snapshot());
  const late = lateTextOf(card);
  const text = late.snapshot();
  if (!name) return;
  late.set('');
  // The fields have a single line.
  card.typed[name].set((typed) => [typed, text].join(' ').replace(/\s+/g, ' ').trim());
}

export const addLateText = ({ typed: { late } }: Pick<Card, 'typed'>, texts: string[]) =>
  late.set(joinTexts([late.snapshot(), ...texts]));

/** Returns everything that the user has written on the card and the service doesn't have. */
export function unsentTextOn({ state, typed, saver }: PlanCardSession) {
  const { plan, storedPlan, seenQuestions } = state.snapshot();
  const edits = saver.status.snapshot() === 'idle' ? [] : textOfEdits(plan, storedPlan);
  const answers = Object.values(seenQuestions).flatMap((question) =>
    Object.values(question?.drafts ?? {}).map((draft) => draft?.text ?? ''),
  );
  return joinTexts([...edits, ...Object.values(typed).map((field) => field.snapshot()), ...answers]);
}

/** The next run doesn't get the unused notes. The caller removes them from the state. */
export const moveUnusedNotesToLateText = (card: Card) =>
  addLateText(card, unusedNotes(card.state.snapshot()));

/** Returns the title of each added, changed or deleted step, and its instructions if they are new. */
export function textOfEdits(edited: PlanDocument, before: PlanDocument) {
  const keys = new Set([...edited.steps, ...before.steps].map(({ key }) => key));
  return [...keys].flatMap((key) => {
    const [editedStep, earlierStep] = [edited, before].map(({ steps }) =>
      steps.find((step) => step.key === key),
    );
    if (isSame(editedStep, earlierStep)) return [];
    const { title, prompt } = editedStep ?? earlierStep ?? {};
    return [title, prompt !== earlierStep?.prompt && prompt].filter(Boolean).join('\n');
  });
}

/**
 * Moves unsent answers to the late text when the question was answered elsewhere or replaced, or the step has ended.
 */
export function startMovingLateAnswers(card: PlanCardSession): Stop {
  // When a step asks again, its new questions replace the last ones in the state.
  let lastQuestions = card.state.snapshot().seenQuestions;
  return watch([card.state], () => {
    const state = card.state.snapshot();
    const lateQuestions = Object.entries(lastQuestions).filter(
      ([key, question]) => question && isLate(state, key, question),
    );
    lastQuestions = state.seenQuestions;
    if (lateQuestions.length === 0) return;
    lastQuestions = { ...lastQuestions };
    // If the step has asked again, its new questions stay.
    for (const [key, question] of lateQuestions)
      if (lastQuestions[key]?.asked === question?.asked) delete lastQuestions[key];
    patch(card.state, { seenQuestions: lastQuestions });
    addLateText(
      card,
      lateQuestions.flatMap(([key, question]) => (question ? unreceivedAnswers(state, key, question) : [])),
    );
  });
}

/** While a request is sending the answers, its result decides whether they are late. */
function isLate({ seenQuestions, outputs }: PlanCardState, key: string, { asked, answer }: SeenQuestions) {
  if (answer.status === 'sending') return false;
  const { status, clarification } = outputs[key] ?? {};
  const hasEnded = status === 'completed' || status === 'failed' || status === 'skipped';
  const isAnswered = clarification !== undefined && clarification.status !== 'pending';
  const isReplaced = seenQuestions[key]?.asked !== asked;
  return isReplaced || hasEnded || isAnswered;
}

/** Returns the texts that the service doesn't have. The answers that it has may also contain the chosen options. */
function unreceivedAnswers({ outputs }: PlanCardState, key: string, { drafts }: SeenQuestions) {
  const received = outputs[key]?.clarification?.answers ?? [];
  return Object.values(drafts)
    .map((draft) => draft?.text.trim() ?? '')
    .filter((text) => !received.some(({ answer }) => answer.includes(text)));
}
