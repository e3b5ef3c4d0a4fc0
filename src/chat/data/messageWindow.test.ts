/*
 * Checks the order of message cursors, the database filter built from them, and how pages of
 * messages are joined to the window on screen. `storage` stands in for the database: it sorts an
 * array, newest first, and hands up to 51 rows older than the cursor to `makeMessagePage`. A
 * property test runs this on random chats with equal or almost equal times, where a wrong page
 * border would lose or repeat messages. The other tests use small fixed lists.
 */
import fc from 'fast-check';
import { compareMessageCursors, messageCursor, olderMessageFilter } from './messageCursor';
import {
  completeLegacyHistory,
  loadMessageWindow,
  makeMessagePage,
  prependMessagePage,
} from './messageWindow';

type Message = { id: string; created_at: string };

const at = (fraction: string, id = 'a') => ({ createdAt: `2026-12-26T10:00:00${fraction}+00:00`, id });

// Each row has the older cursor first. In the last one, 15:45:00.1 at +05:45 is 10:00:00.1 in UTC,
// or 100,000 microseconds after the full second, one less than .100001. There and in the first row
// the ids are in the opposite order, so only the time can give the right result.
test.each([
  ['microseconds within one millisecond', at('.123456', 'b'), at('.123457', 'a')],
  ['ids at the same microsecond', at('.123456', 'a'), at('.123456', 'b')],
  ['a fraction written short', at('.5', 'a'), at('.500000', 'b')],
  ['no fraction at all', at('', 'a'), at('.000000', 'b')],
  ['zones', { createdAt: '2026-12-26T15:45:00.1+05:45', id: 'b' }, at('.100001', 'a')],
])('finds the older message: %s', (_, older, newer) => {
  expect(compareMessageCursors(older, newer)).toBeLessThan(0);
  expect(compareMessageCursors(newer, older)).toBeGreaterThan(0);
  expect(compareMessageCursors(older, { ...older })).toBe(0);
});

test('only a valid cursor becomes part of a database filter', () => {
  const id = '0b8e6e5c-8f0e-4b7a-9d55-3a8f5a1f2c11';
  const { createdAt } = at('.123456');
  expect(olderMessageFilter({ createdAt, id })).toBe(
    `created_at.lt.${createdAt},and(created_at.eq.${createdAt},id.lt.${id})`,
  );
  // Each cursor breaks one rule. Month 13 fits the pattern of digits and is only caught because
  // the date can't be parsed.
  for (const cursor of [
    { createdAt, id: 'temp-1' },
    { createdAt, id: `${id},role.eq.user` },
    { createdAt: '2026-12-26', id },
    { createdAt: '2026-13-26T10:00:00Z', id },
    { createdAt: `${createdAt}),or(role.eq.user`, id },
  ]) {
    expect(() => olderMessageFilter(cursor)).toThrow('Invalid message cursor');
  }
});

/** Simulates a stored chat that is read page by page. */
const storage = (stored: Message[]) => async (before: ReturnType<typeof messageCursor> | null) =>
  makeMessagePage(
    stored
      .filter((message) => !before || compareMessageCursors(messageCursor(message), before) < 0)
      .sort((a, b) => compareMessageCursors(messageCursor(b), messageCursor(a)))
      .slice(0, 51),
  );

/** Generates chats whose messages are 0 to 3 microseconds apart. */
const chat = fc.array(fc.nat(3), { maxLength: 200, size: 'max' }).map((gaps) => {
  let microsecond = 0;
  return gaps.map((gap, index): Message => {
    // A gap of 0 repeats the previous time. With 200 gaps of at most 3 the sum stays at or below
    // 600, so six digits are enough.
    microsecond += gap;
    // The ids are unique, as 7 and 1000 share no factor, but their text order differs from the
    // order of creation. At equal times the id alone decides, so the stored order can't be relied
    // on.
    return {
      id: String((index * 7) % 1000),
      created_at: at(`.${String(microsecond).padStart(6, '0')}`).createdAt,
    };
  });
});

test('a reload returns exactly the messages that were shown, and all newer ones', () =>
  fc.assert(
    fc.asyncProperty(chat, fc.nat(8), fc.nat(120), async (stored, olderPages, newCount) => {
      const loadPage = storage(stored);
      let shown = await loadMessageWindow(loadPage);
      for (let page = 0; page < olderPages && shown.hasOlderMessages; page++) {
        const older = await loadPage(shown.historyCursor);
        shown = { ...older, messages: prependMessagePage(shown.messages, older.messages) };
      }
      // One second later than the generated chat, so these are newer than all of its messages.
      const arrived = Array.from({ length: newCount }, (_, index) => ({
        id: `new-${index}`,
        created_at: `2026-12-26T10:00:01.${String(index).padStart(6, '0')}+00:00`,
      }));

      const reloaded = await loadMessageWindow(storage([...stored, ...arrived]), {
        shown: () => shown,
      });
      // If the chat was empty, only the newest page is loaded.
      const expected = [...shown.messages, ...arrived].slice(shown.historyCursor ? 0 : -50);
      expect(reloaded.messages).toEqual(expected);
      // In an empty chat that gets 120 messages, 50 are expected, and 50 < 120 means that older
      // ones remain. If messages were shown before, the expected list is longer than `newCount`,
      // so the earlier value decides.
      expect(reloaded.hasOlderMessages).toBe(shown.hasOlderMessages || expected.length < newCount);
    }),
    { interruptAfterTimeLimit: 5000 },
  ));

const messages = (from: number, to: number): Message[] =>
  Array.from({ length: to - from }, (_, index) => ({
    id: String(from + index),
    created_at: at(`.${String(from + index).padStart(6, '0')}`).createdAt,
  }));

test('if the whole chat was shown, messages that are stored before its first one are shown too', async () => {
  const all = messages(0, 6);
  // Only messages 3 to 5 are stored at first. The reload then also finds 0 to 2, which are older
  // than the first one shown.
  const shown = await loadMessageWindow(storage(all.slice(3)));
  expect(await loadMessageWindow(storage(all), { shown: () => shown })).toMatchObject({
    messages: all,
    hasOlderMessages: false,
  });
});

test('the whole history can be loaded, and a page that doesn’t advance causes an error', async () => {
  const all = messages(0, 120);
  const whole = await loadMessageWindow(storage(all), { loadAll: true });
  expect(whole).toMatchObject({ messages: all, hasOlderMessages: false });

  // The same page is returned for every cursor, so without the error, loading the whole history
  // would never end.
  const first = await storage(all)(null);
  await expect(loadMessageWindow(async () => first, { loadAll: true })).rejects.toThrow(
    'Message history did not advance',
  );
});

test('an agent gets the older messages from the history, and those on screen unchanged', () => {
  const onScreen = [{ id: '4', text: 'edited here' }, { id: 'temp' }];
  const toMessages = (rows: Message[]) => rows.map(({ id }) => ({ id }));
  const ids = (list: { id: string }[]) => list.map(({ id }) => id).join(' ');

  // Message 4 is the first stored one on screen, so 0 to 3 are put before it. Message 5 is stored
  // but not on screen, and stays out.
  const complete = completeLegacyHistory(messages(0, 2), messages(2, 6), onScreen, toMessages);
  expect(ids(complete)).toBe('0 1 2 3 4 temp');
  expect(complete.slice(-2)).toEqual(onScreen);
  // No message on screen is stored, so there is no place to join the history, and nothing is
  // added.
  expect(ids(completeLegacyHistory([], messages(2, 6), [{ id: 'temp' }], toMessages))).toBe('temp');
});
