import { type Category, LANES, type Lane, type NotificationItem } from './notification';

/** The notifications about one thing (a group), newest first. */
export type InboxThread = {
  groupKey: string;
  items: NotificationItem[];
  latest: NotificationItem;
  unread: boolean;
};

/**
 * A row of the inbox: threads of one section (lane) whose newest notifications have the same message. Several threads
 * form a cluster, which can be expanded.
 */
export type InboxRow = {
  key: string;
  lane: Lane;
  message: string;
  category: Category;
  icon: string;
  actionLabel: string;
  threads: NonEmpty<InboxThread>;
  ids: string[];
  unread: boolean;
  newestAt: string;
  isCluster: boolean;
};

export type InboxFilter = Lane | 'all';

/** The heading of a section, a row, or one thread of an expanded cluster. */
export type InboxListItem = { key: string } & (
  | { kind: 'section'; lane: Lane }
  | { kind: 'row'; row: InboxRow }
  | { kind: 'thread'; row: InboxRow; thread: InboxThread; isLast: boolean }
);

type NonEmpty<Item> = [Item, ...Item[]];

/** Keeps the order in which the keys first occur. */
function groupBy<Item>(items: Item[], keyOf: (item: Item) => string) {
  const groups = new Map<string, NonEmpty<Item>>();
  for (const item of items) {
    const group = groups.get(keyOf(item));
    if (group) group.push(item);
    else groups.set(keyOf(item), [item]);
  }
  return [...groups];
}

const newestFirst =
  <Item>(timeOf: (item: Item) => string) =>
  (a: Item, b: Item) =>
    (Date.parse(timeOf(b)) || 0) - (Date.parse(timeOf(a)) || 0);

function toThread([groupKey, items]: [string, NonEmpty<NotificationItem>]): InboxThread {
  items.sort(newestFirst((item) => item.created_at));
  return { groupKey, items, latest: items[0], unread: items.some((item) => !item.read_at) };
}

function toRow([key, threads]: [string, NonEmpty<InboxThread>]): InboxRow {
  const { lane, category, presentation } = threads[0].latest;
  threads.sort(newestFirst(({ latest }) => latest.created_at));
  return {
    key,
    lane,
    category,
    message: presentation.message,
    icon: presentation.icon,
    actionLabel: presentation.actionLabel,
    threads,
    ids: threads.flatMap(({ items }) => items.map(({ id }) => id)),
    unread: threads.some(({ unread }) => unread),
    newestAt: threads[0].latest.created_at,
    isCluster: threads.length > 1,
  };
}

export function buildInboxRows(notifications: NotificationItem[]): InboxRow[] {
  const threads = groupBy(notifications, (item) => item.group_key).map(toThread);
  return groupBy(threads, ({ latest }) => `${latest.lane}::${latest.presentation.message}`)
    .map(toRow)
    .sort(newestFirst((row) => row.newestAt));
}

export const lanesPresent = (rows: InboxRow[]) =>
  LANES.filter((lane) => rows.some((row) => row.lane === lane));

export function buildInboxList(rows: InboxRow[], filter: InboxFilter, expanded: Record<string, boolean>) {
  const itemsOf = (row: InboxRow): InboxListItem[] => [
    { kind: 'row', key: `row:${row.key}`, row },
    ...(row.isCluster && expanded[row.key] ? row.threads : []).map((thread) => ({
      kind: 'thread' as const,
      key: `thread:${row.key}:${thread.groupKey}`,
      row,
      thread,
      isLast: thread === row.threads.at(-1),
    })),
  ];
  return lanesPresent(rows)
    .filter((lane) => filter === 'all' || filter === lane)
    .flatMap((lane): InboxListItem[] => [
      { kind: 'section', key: `section:${lane}`, lane },
      ...rows.filter((row) => row.lane === lane).flatMap(itemsOf),
    ]);
}

/** Estimates the rows of the inbox. Each notification or group that isn't loaded counts as one. */
const estimate = (loadedRows: number, notLoaded: number, hasMore: boolean) =>
  loadedRows + (hasMore ? Math.max(notLoaded, 0) : 0);

/** Counts the rows that are new since the inbox was last opened. `total` is the service's count of groups. */
export function countUnseenInboxRows(notifications: NotificationItem[], total: number, hasMore: boolean) {
  const groups = new Set(notifications.filter((item) => !item.seen_at).map((item) => item.group_key));
  const rows = buildInboxRows(notifications).filter(({ threads }) =>
    threads.some(({ groupKey }) => groups.has(groupKey)),
  );
  return estimate(rows.length, total - groups.size, hasMore);
}

export function countUnreadInboxRows(notifications: NotificationItem[], total: number, hasMore: boolean) {
  const rows = buildInboxRows(notifications).filter(({ unread }) => unread);
  return estimate(rows.length, total - notifications.filter((item) => !item.read_at).length, hasMore);
}
