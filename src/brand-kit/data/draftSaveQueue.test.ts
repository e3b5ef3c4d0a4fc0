/*
 * Drives the queue with fake timers and a commit that stays pending until the test ends it, so
 * that changes can be placed before, during and after a save. `sent` records each draft handed to
 * the commit, and the snapshots show what an editor would display.
 */
import { createDraftSaveQueue } from './draftSaveQueue';

const DELAY = 700;
const CLEAN = { dirty: false, saving: false, failed: false, invalid: false };

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * The async variant also lets promise callbacks run, which the queue needs to get from one save to
 * the next.
 */
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);

/** A queue whose saves run until the test ends them. */
function openQueue() {
  const sent: string[] = [];
  // Placeholders until the first commit replaces them with the functions of its own promise.
  let running = { resolve: (_: unknown) => {}, reject: (_: Error) => {} };
  const commit = (draft: string) =>
    new Promise((resolve, reject) => {
      sent.push(draft);
      running = { resolve, reject };
    });
  const queue = createDraftSaveQueue<string>('stored', commit, DELAY);
  return {
    queue,
    sent,
    allow: (flags: object) => queue.configure(commit, { enabled: true, valid: true, delay: DELAY, ...flags }),
    async endSave(error?: Error) {
      // A flush calls the commit only in a later promise callback, so this makes sure that
      // `running` belongs to the save in question.
      await pass(0);
      if (error) running.reject(error);
      else running.resolve(null);
      await pass(0);
    },
  };
}

test('many changes give one save, a delay after the last; one that is undone gives none', async () => {
  const { queue, sent, endSave } = openQueue();
  for (const draft of ['a', 'ab', 'abc']) {
    queue.update(draft);
    // The three waits together exceed the delay, so a timer that wasn't restarted by each change
    // would have fired by now.
    await pass(DELAY - 1);
  }
  expect(sent).toEqual([]);
  await pass(1);
  await endSave();

  queue.update('abcd');
  queue.update('abc');
  await pass(DELAY);
  expect(sent).toEqual(['abc']);
  expect(queue.getSnapshot()).toEqual(CLEAN);
});

// With "stored" the draft returns to its first value while "first" is being sent. It must still be
// saved, as the service holds "first" by then.
test.each(['newest', 'stored'])(
  'a change to "%s" during a save follows at once, and leaving waits for it',
  async (last) => {
    const { queue, sent, endSave } = openQueue();
    queue.update('first');
    await pass(DELAY);
    queue.update('between');
    queue.update(last);
    const leave = jest.fn();
    // Joins the save that is already running, so it resolves only after the follow-up save too.
    void queue.flush().then(leave);
    await pass(DELAY);
    expect(sent).toEqual(['first']);
    expect(queue.discard()).toBe(false);

    await endSave();
    expect(sent).toEqual(['first', last]);
    expect(leave).not.toHaveBeenCalled();
    await endSave();
    expect(leave).toHaveBeenCalledWith(true);
    expect(queue.getSnapshot()).toEqual(CLEAN);
  },
);

test('a failed save waits for the user: a retry, a change, or giving it up', async () => {
  const { queue, sent, endSave } = openQueue();
  queue.update('a');
  const first = queue.flush();
  await endSave(new Error('Refused'));
  // Far longer than the delay, to show that a failure isn't retried by itself.
  await pass(10 * DELAY);
  expect(await first).toBe(false);
  expect(queue.getSnapshot()).toEqual({ ...CLEAN, dirty: true, failed: true });

  void queue.flush();
  await endSave(new Error('Refused'));
  queue.update('b');
  expect(queue.getSnapshot()).toEqual({ ...CLEAN, dirty: true });
  expect(queue.discard()).toBe(true);
  await pass(DELAY);
  // Both come from the flushes. The draft "b" was given up before its delay had passed.
  expect(sent).toEqual(['a', 'a']);
  expect(await queue.flush()).toBe(true);
});

// Only an invalid draft is reported as such; with saving disabled the draft is just dirty.
test.each([
  [{ valid: false }, true],
  [{ enabled: false }, false],
])('with %j nothing is sent, and leaving is refused', async (flags, invalid) => {
  const { queue, sent, allow } = openQueue();
  queue.update('a');
  allow(flags);
  await pass(DELAY);
  expect(await queue.flush()).toBe(false);
  expect(queue.getSnapshot()).toEqual({ ...CLEAN, dirty: true, invalid });

  allow({});
  // Allowing saves again doesn't start the timer, so it takes another change.
  queue.update('b');
  await pass(DELAY);
  expect(sent).toEqual(['b']);
});

test('a closed editor saves nothing more', async () => {
  const { queue, sent, endSave } = openQueue();
  queue.update('a');
  await pass(DELAY);
  queue.update('b');
  const leaving = queue.flush();
  queue.dispose();
  await endSave();
  await pass(DELAY);
  // The running save succeeds, but "b" was still open when the queue was disposed, so leaving
  // isn't reported as complete.
  expect(await leaving).toBe(false);
  expect(sent).toEqual(['a']);
});
