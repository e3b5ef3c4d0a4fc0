/*
 * Checks which text counts as late while the run state of a card changes: text in a hidden field,
 * notes that a finished run left unused, and text already moved to the late store. The tests patch
 * the state directly and read the derived store after each patch. Each step builds on the one
 * before, so their order matters.
 */
import { unsentWorkOfUser } from '@/services/unsentWork';
import { patch } from '@/services/watchStores';
import { testPlan } from '@/testing/testPlans';
import { mergeSteeringNotes, type SteeringNote } from '../data/run/steeringNotes';
import { keepPlanCardUpToDate } from './activePlanCards';
import { lateTextOf, moveLateTextToField, moveUnusedNotesToLateText } from './lateText';
import { createPlanCard, type PlanCardState } from './planCard';

const input = { plan: testPlan('a'), stepOutputs: {}, planError: null, isStreaming: false };

function cardIn(state: Partial<PlanCardState>) {
  const card = createPlanCard({ chatId: null, messageId: null }, input);
  patch(card.state, state);
  return { card, late: lateTextOf(card) };
}

test('text whose field disappears stays on the card until it is sent, copied or back in its field', () => {
  const { card, late } = cardIn({});
  const hide = keepPlanCardUpToDate(card, null);
  // An idle card shows the instruction field, so its text is unsent but not late.
  card.typed.instruction.set('Keep it cheap');
  expect([late.snapshot(), unsentWorkOfUser().length]).toEqual(['', 1]);

  // The run's id is needed as well, since the note field isn't offered without one and the late
  // text would stay where it is.
  patch(card.state, { runState: 'running', run: { status: 'known', id: 'run' } });
  expect([late.snapshot(), unsentWorkOfUser().length]).toEqual(['Keep it cheap', 1]);
  moveLateTextToField(card);
  expect([late.snapshot(), card.typed.note.snapshot()]).toEqual(['', 'Keep it cheap']);

  patch(card.state, { runState: 'paused' });
  expect(late.snapshot()).toBe('Keep it cheap');
  patch(card.state, { runState: 'running' });
  expect([late.snapshot(), card.typed.note.snapshot()]).toEqual(['', 'Keep it cheap']);

  patch(card.state, { runState: 'completed' });
  expect([late.snapshot(), unsentWorkOfUser().length]).toEqual(['Keep it cheap', 1]);
  late.set('');
  expect([late.snapshot(), unsentWorkOfUser().length]).toEqual(['', 0]);
  hide();
});

test('a note that no step has used is late text once its run is over', () => {
  const note = (id: string, consumedByStepKey: string | null): SteeringNote => ({
    id,
    text: id,
    createdAt: 0,
    consumedByStepKey,
  });
  const notes = [note('used', 'a'), note('unused', null)];
  const { card, late } = cardIn({ runState: 'running', notes });
  expect(late.snapshot()).toBe('');
  // A pause leaves the note for the next step; the failed state below makes it late.
  patch(card.state, { runState: 'paused' });
  expect(late.snapshot()).toBe('');
  patch(card.state, { runState: 'failed' });
  expect(late.snapshot()).toBe('unused');

  late.set('');
  // Emptying the late text marked the note as used, and merging an older copy that still has it
  // pending must not bring it back.
  patch(card.state, { notes: mergeSteeringNotes(card.state.snapshot().notes, notes) });
  expect(late.snapshot()).toBe('');

  patch(card.state, { notes });
  moveUnusedNotesToLateText(card);
  patch(card.state, { notes: [], runState: 'running' });
  expect(late.snapshot()).toBe('unused');
});
