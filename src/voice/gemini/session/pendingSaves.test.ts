/*
 * Checks what becomes of a voice call's conversation when its save fails, is refused, loses its
 * answer, or meets another user or tab. The tests sign in a new user, prepare faults for that
 * user's save requests where needed, save through `saveEndedCall`, and then compare the stored
 * list, the alerts and what `flushPendingSaves` returns. The module under test keeps its sets of
 * saved and refused calls between tests, so the ids of calls have to differ from test to test.
 */
import { randomUUID } from 'node:crypto';
import { type AlertRequest, registerHost } from '@/services/alerts';
import * as exclusive from '@/services/device/storage/exclusive';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import * as clipboard from '@/services/device/system/clipboard';
import { supabase } from '@/services/session/supabase';
import { endangeredWork } from '@/services/unsentWork';
import { settle } from '@/testing/testClock';
import { prepareService, signInNewUser } from '@/testing/testUser';
import { flushPendingSaves, saveEndedCall } from './pendingSaves';

const KEY = 'gemini-live-pending-saves';
const PATH = '/api/gemini-live/save';

// Returns the promise, so that Jest waits until the list is empty. Some tests leave a call stored
// on purpose, and it would count in the next one.
beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  return keyValueStore.removeItem(KEY);
});

/**
 * The user's id is part of the call and session ids, because names such as "Ahoy" recur. With the
 * bare name, a later test's save would be skipped as already saved.
 */
const save = (userId: string, name: string, transcript = name, chatId?: string) =>
  saveEndedCall(
    {
      chatId,
      sessionId: userId + name,
      turns: [
        {
          clientTurnIds: [name],
          role: 'user',
          transcript,
          durationMs: 0,
          timestamp: new Date().toISOString(),
        },
      ],
    },
    { callId: userId + name, userId, queueOnFailure: true },
  );

/**
 * Reads the device's storage directly, so it shows what would survive a restart. A missing key
 * gives an empty list.
 */
const storedTexts = async () =>
  JSON.parse((await keyValueStore.getItem(KEY)) ?? '[]').map(
    ({ turns }: { turns: { transcript: string }[] }) => turns[0]?.transcript,
  );

test('failed saves are stored, one for each session and at most 15, and succeed later', async () => {
  const { id } = await signInNewUser();
  // A save that meets a 503 uses up two of these faults, so 2 * 17 makes all 17 saves below fail.
  await prepareService('/local/faults', { for: id, path: PATH, status: 503, times: 2 * 17 });
  for (let call = 0; call < 16; call++) await save(id, `call ${call}`);
  await save(id, 'call 15', 'again');
  // Calls 0 to 15 are 16 entries, so the oldest, "call 0", is dropped. "again" then replaces "call
  // 15" instead of adding an entry, which leaves calls 1 to 14 and "again": 15 in all.
  const waiting = await storedTexts();
  expect([waiting.length, waiting[0], waiting.at(-1)]).toEqual([15, 'call 1', 'again']);

  const saved = await flushPendingSaves();
  expect(saved.map(({ messages }) => messages[0]?.content)).toEqual(waiting);
  expect(await keyValueStore.getItem(KEY)).toBeNull();
  // The session was saved by the flush, so this attempt ends before any request and gives null.
  expect(await save(id, 'call 15')).toBeNull();
});

test("an alert says that a conversation isn't in its chat, and closes once it is", async () => {
  const { id } = await signInNewUser();
  const told: AlertRequest[] = [];
  const stop = registerHost((request) => told.push(request));
  // Two faults are for the save and two for the first flush, so the second flush is the first
  // attempt to succeed.
  await prepareService('/local/faults', { for: id, path: PATH, status: 503, times: 4 });
  await save(id, 'late');
  stop();
  // Reads the signals anew at each call, so the one recorded alert can go from open to closed.
  const isOver = () => told.map(({ options }) => options?.until?.aborted);
  await flushPendingSaves();
  expect(isOver()).toEqual([false]);
  await flushPendingSaves();
  expect(isOver()).toEqual([true]);
});

test("a rejected call isn't sent again, and its words can be copied until they are discarded", async () => {
  const { id } = await signInNewUser();
  const told: AlertRequest[] = [];
  const stop = registerHost((request) => told.push(request));
  const copied = jest.spyOn(clipboard, 'copyText').mockResolvedValue(true);
  // Presses a button of the latest alert. `onPress` returns no promise, hence the `settle`. If no
  // button has this label, nothing happens, and the expectation after it fails.
  const press = async (label: string) => {
    told
      .at(-1)
      ?.buttons?.find(({ text }) => text === label)
      ?.onPress?.();
    await settle();
  };
  await prepareService('/local/faults', { for: id, path: PATH, status: 503, times: 2 });
  await save(id, 'long');
  await prepareService('/local/faults', { for: id, path: PATH, status: 413 });
  expect(await flushPendingSaves()).toEqual([]);
  // The refusal closes the first alert, as the call no longer waits for a connection. The second
  // alert has no `until`, so its signal is undefined.
  expect(told.map(({ title, options }) => [title, options?.until?.aborted])).toEqual([
    ['Your conversation isn’t in its chat yet', true],
    ['Your voice conversation couldn’t be saved', undefined],
  ]);

  // The refused call is skipped but stays stored, as its words would otherwise be gone before the
  // user could copy them.
  expect([await flushPendingSaves(), await storedTexts()]).toEqual([[], ['long']]);
  await press('Copy');
  expect(copied).toHaveBeenCalledWith('You: long');
  // Copying has opened a new alert, and this button belongs to that one.
  await press('Discard');
  expect(await storedTexts()).toEqual([]);

  // Here the first attempt is already refused, without a delay before it. The words must be stored
  // in this case too.
  await prepareService('/local/faults', { for: id, path: PATH, status: 413 });
  await save(id, 'longer');
  stop();
  expect([told.at(-1)?.title, await storedTexts()]).toEqual([
    'Your voice conversation couldn’t be saved',
    ['longer'],
  ]);
});

test('a call whose chat was deleted meanwhile is saved into a new one', async () => {
  const { id } = await signInNewUser();
  const chatId = randomUUID();
  // No chat has this random id, so the save is repeated without it, and `insteadOf` names the chat
  // that was replaced.
  const saved = await save(id, 'call', 'Ahoy', chatId);
  expect(saved).toMatchObject({ insteadOf: chatId, messages: [{ content: 'Ahoy' }] });
  expect(await storedTexts()).toEqual([]);
});

test("a user's conversation is never saved into another user's account", async () => {
  const first = await signInNewUser();
  await signInNewUser();
  // The owner isn't the signed-in user, so this fails before any request and is stored. The flush
  // then passes over it, as it takes only the current user's calls.
  await save(first.id, 'private');
  expect(await flushPendingSaves()).toEqual([]);
  expect([await storedTexts(), (await supabase.from('messages').select('id')).data]).toEqual([
    ['private'],
    [],
  ]);
});

test("if the service's answer is lost, the call still counts as saved, and isn't saved twice", async () => {
  const { id } = await signInNewUser();
  await prepareService('/local/faults', { for: id, path: PATH, loseAnswer: true });
  expect(await save(id, 'Ahoy')).toMatchObject({ messages: [{ content: 'Ahoy' }] });
  // A single row shows that the save whose answer was lost wasn't written a second time.
  expect((await supabase.from('messages').select('id')).data).toHaveLength(1);
});

test("a save that is stored while others are being sent isn't lost", async () => {
  const { id } = await signInNewUser();
  await prepareService('/local/faults', { for: id, path: PATH, status: 503, times: 2 });
  await save(id, 'older');
  // The delay keeps the flush busy with "older" while "newer" is being stored.
  await prepareService('/local/faults', { for: id, path: PATH, delay: 300 });
  const flushes = Promise.all([flushPendingSaves(), flushPendingSaves()]);
  // This owner isn't signed in, so the call goes to the device without a request. It survives
  // because the flush removes "older" from a freshly read list, not from the one it began with.
  await save('another user', 'newer');
  await flushes;
  expect(await storedTexts()).toEqual(['newer']);
});

test('a call that is running in another tab doesn’t keep this one from closing', async () => {
  const { id } = await signInNewUser();
  await prepareService('/local/faults', { for: id, path: PATH, status: 503, times: 2 });
  await save(id, 'Ahoy');
  expect(endangeredWork()).toMatchObject([{ kind: 'call' }]);
  // Replaced only after the save, which needs a real lock itself. Null means that another tab has
  // the call, and it counts once, so the next flush gets the lock and saves.
  jest.spyOn(exclusive, 'tryLock').mockResolvedValueOnce(null);
  await flushPendingSaves();
  expect(endangeredWork()).toEqual([]);
  await flushPendingSaves();
  expect(await storedTexts()).toEqual([]);
});

test('what another tab has just saved isn’t saved again', async () => {
  const { id } = await signInNewUser();
  await prepareService('/local/faults', { for: id, path: PATH, status: 503, times: 2 });
  await save(id, 'Ahoy');
  // Empties the list between the flush's first reading and its second, which comes after the lock.
  // Without that second reading, the call would be sent again.
  jest.spyOn(exclusive, 'tryLock').mockImplementationOnce(async () => {
    await keyValueStore.removeItem(KEY);
    return async () => {};
  });
  expect(await flushPendingSaves()).toEqual([]);
});
