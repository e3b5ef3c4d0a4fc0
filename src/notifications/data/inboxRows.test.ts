/*
 * Checks how notifications become threads, rows and list items, and how the rows are counted when
 * only part of the feed is loaded. The test data passes through readFeedPage, so the defaults for
 * missing or unknown fields apply here too.
 */
import { buildInboxList, buildInboxRows, countUnreadInboxRows, countUnseenInboxRows } from './inboxRows';
import { readFeedPage } from './notification';

/**
 * Each line is "id group time message [lane]". The id is also the icon, which tells from which notification a row takes
 * its look.
 */
const feed = (...lines: string[]) =>
  readFeedPage({
    notifications: lines.map((line) => {
      // Split at spaces, so a message must be a single word.
      const [id, group_key, time, message, lane = 'updates'] = line.split(' ');
      return {
        id,
        group_key,
        lane,
        created_at: `2026-03-05T${time}:00Z`,
        presentation: { message, icon: id },
      };
    }),
  }).notifications;

test('the notifications of a group form one thread, in the row of the newest', () => {
  // The newest notification, b, decides the lane and the message, so a's 'needs_you' has no
  // effect.
  const rows = buildInboxRows(feed('a g 10:00 old needs_you', 'b g 10:05 new', 'c g 09:00 old'));
  expect(rows).toMatchObject([{ key: 'updates::new', ids: ['b', 'a', 'c'], isCluster: false }]);
});

test('groups with the same message in one lane form a cluster, which looks like the first in the feed', () => {
  // The cluster's `ids` start with c, the newest, but its icon comes from a, the first in the
  // feed. The other lane keeps b apart despite the same message.
  const rows = buildInboxRows(feed('a g1 09:00 same', 'b g2 10:00 same needs_you', 'c g3 11:00 same'));
  expect(rows).toMatchObject([
    { ids: ['c', 'a'], isCluster: true, icon: 'a', newestAt: '2026-03-05T11:00:00Z' },
    { ids: ['b'], isCluster: false },
  ]);
});

test.each([
  [
    'all',
    'section:needs_you row:needs_you::y section:updates row:updates::x thread:updates::x:g1 thread:updates::x:g2',
  ],
  ['needs_you', 'section:needs_you row:needs_you::y'],
  ['upcoming', ''],
] as const)('the list for "%s" is sorted by lanes, and only clusters expand', (filter, keys) => {
  // Row y is the oldest, yet comes first because its lane does. It's marked as expanded too, but
  // has one thread, so no thread items follow.
  const rows = buildInboxRows(feed('a g1 11:00 x', 'b g2 10:00 x', 'c g3 09:00 y needs_you'));
  const list = buildInboxList(rows, filter, { 'updates::x': true, 'needs_you::y': true });
  expect(list.map(({ key }) => key).join(' ')).toBe(keys);
});

// Unseen subtracts groups: 2 rows + (10 - 3) = 9. Unread subtracts notifications: 2 + (10 - 4) =
// 8. A total of 1 would give a negative rest, which counts as 0, and without more pages the total
// is ignored.
test.each([
  { total: 10, hasMore: false, unseen: 2, unread: 2 },
  { total: 10, hasMore: true, unseen: 9, unread: 8 },
  { total: 1, hasMore: true, unseen: 2, unread: 2 },
])('counts four new notifications in three groups and two rows: %j', ({ total, hasMore, unseen, unread }) => {
  const old = feed('e g4 08:00 z').map((item) => ({ ...item, read_at: 'then', seen_at: 'then' }));
  const loaded = [...feed('a g1 11:00 x', 'b g1 10:00 x', 'c g2 10:00 x', 'd g3 09:00 y'), ...old];
  expect(countUnseenInboxRows(loaded, total, hasMore)).toBe(unseen);
  expect(countUnreadInboxRows(loaded, total, hasMore)).toBe(unread);
});

test('a notification in an unknown lane still shows, and an invalid response isn’t an empty inbox', () => {
  expect(buildInboxRows(feed('a g 10:00 x someday'))).toMatchObject([{ lane: 'updates' }]);
  expect(() => readFeedPage({})).toThrow();
});
