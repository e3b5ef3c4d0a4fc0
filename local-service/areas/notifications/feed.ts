// Simulates the routes for the user's inbox.

import type { FastifyRequest } from 'fastify';
import { readFields, readText, readTexts } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { databaseTime, now } from '../../core/time';
import { type NewNotification, notifications } from '../../records/notifications';

/**
 * The values are functions so that `now()` is called for each request, not once when the module
 * loads. Reading and acting also mark a notification as seen; "unread" leaves `seen_at` alone.
 */
const CHANGES_BY_ACTION = new Map([
  ['read', () => ({ read_at: now(), seen_at: now() })],
  ['unread', () => ({ read_at: null })],
  ['actioned', () => ({ read_at: now(), seen_at: now(), actioned_at: now() })],
  ['archive', () => ({ archived_at: now() })],
] as [string, () => Record<string, string | null>][]);

/** With a longer delay, `setTimeout` would call back at once. */
const LONGEST_TIMER_MS = 2 ** 31 - 1;

/**
 * Reads and changes the shared `feed` table. Each change that affects rows is announced to the
 * user, so that open clients know to load the inbox again.
 */
const feedArea: Area = (app, service) => {
  const { feed, announce, send } = notifications(service);
  const userIdOf = async (request: FastifyRequest) =>
    (await service.senders.requireSession(request)).account.id;

  /** Returns the newest first. */
  const inboxOf = (userId: string) =>
    feed
      .rows((row) => row.user_id === userId && !row.archived_at && (row.snoozed_until ?? '') < now())
      // The position is also the cursor from which the next page continues.
      .map((row) => ({ row, position: `${row.created_at} ${row.id}` }))
      .sort((a, b) => (a.position < b.position ? 1 : -1));

  app.get<{ Querystring: { limit?: string; cursor?: string } }>('/api/notifications', async (request) => {
    const inbox = inboxOf(await userIdOf(request));
    const { cursor, limit } = request.query;
    // The cursor is the position of the last notification on the previous page. Keeping only
    // smaller positions continues right after it, even if newer ones have arrived meanwhile.
    const rest = inbox.filter(({ position }) => !cursor || position < cursor);
    // 30 by default and at most 100, so a limit of 250 gives 100.
    const page = rest.slice(0, Math.min(Number(limit) || 30, 100));
    const has_more = rest.length > page.length;
    // Both counts cover the whole inbox, not just the page.
    return {
      notifications: page.map(({ row }) => row),
      has_more,
      next_cursor: has_more ? page.at(-1)?.position : null,
      unread_count: inbox.filter(({ row }) => !row.read_at).length,
      // Notifications of the same group count as one.
      unseen_count: new Set(inbox.filter(({ row }) => !row.seen_at).map(({ row }) => row.group_key)).size,
    };
  });

  // Handles three kinds of request in a fixed order: mark all as seen, mark all as read, or apply
  // an action to named notifications. The first that matches wins, and the rest of the body is
  // ignored.
  app.patch('/api/notifications', async (request) => {
    const userId = await userIdOf(request);
    const body = readFields(request.body);
    // Archived and snoozed notifications are not in the inbox, so marking everything leaves them
    // untouched.
    const inbox = inboxOf(userId).map(({ row }) => row);

    // Collects the ids first and then updates those rows. If none changed, clients aren't told to
    // reload.
    function change(rows: { id: string }[], values: Record<string, string | null>) {
      const ids = new Set(rows.map(({ id }) => id));
      const updated = feed.update(({ id }) => ids.has(id), values).length;
      if (updated > 0) announce(userId, 'inbox_changed');
      return { updated };
    }

    if (body.mark_all_seen === true)
      return change(
        inbox.filter((row) => !row.seen_at),
        { seen_at: now() },
      );
    // Only unread rows are taken, so those read earlier keep their original time.
    if (body.mark_all_read === true)
      return change(
        inbox.filter((row) => !row.read_at),
        { read_at: now(), seen_at: now() },
      );

    const ids = readTexts(body.notification_ids);
    const values = CHANGES_BY_ACTION.get(readText(body.action));
    // An unknown action gives no values. It is refused before anything changes, as is an empty
    // list of ids.
    if (!values || ids.length === 0)
      throw new ServiceError(400, 'INVALID_CHANGE', 'Name notifications and an action');
    // Searches the feed instead of the inbox, so archived and snoozed notifications can be changed
    // too. Ids that belong to other users are skipped without an error and simply don't count in
    // `updated`.
    return change(
      feed.rows((row) => row.user_id === userId && ids.includes(row.id)),
      values(),
    );
  });

  // A wildcard, because a group's key may be longer than the router's limit for named parameters.
  app.patch<{ Params: { '*': string } }>('/api/notifications/groups/*', async (request) => {
    const userId = await userIdOf(request);
    const body = readFields(request.body);
    // Converted to the database's form because `inboxOf` compares this value with `now()` as text,
    // which needs the same form on both sides.
    const snoozed_until = databaseTime(readText(body.snoozed_until));
    if (body.action !== 'snooze' || !snoozed_until)
      throw new ServiceError(400, 'INVALID_CHANGE', 'Say until when');

    // Clearing `seen_at` makes the group count as unseen when it returns to the inbox.
    const group = feed.update((row) => row.user_id === userId && row.group_key === request.params['*'], {
      snoozed_until,
      seen_at: null,
    });
    if (group.length === 0) throw new ServiceError(404, 'NOT_FOUND', 'There is no such group');
    announce(userId, 'inbox_changed');
    // When snoozed notifications return, the app has to load the inbox again.
    const untilItReturns = Math.min(Date.parse(snoozed_until) - Date.now() + 1, LONGEST_TIMER_MS);
    // The extra millisecond is there because `inboxOf` wants the time to be strictly past: a
    // snooze of 10 seconds waits 10,001 ms. A time already past gives a negative number, which
    // becomes 0. `unref` lets the process end while the timer is still waiting.
    setTimeout(() => announce(userId, 'changed'), Math.max(untilItReturns, 0)).unref();
    return { updated: group.length };
  });

  service.docs.describeTestRoute(
    'POST /local/notifications',
    '{for: a user’s id, message, href, lane, category, type, icon, actionLabel, group, avatarUrl}: sends a notification; only “for” is required',
  );
  // The body is spread last, so whatever the test sends replaces these defaults.
  app.post<{ Body: Partial<NewNotification> & { for: string } }>('/local/notifications', async ({ body }) => {
    if (!readText(readFields(body).for)) throw new ServiceError(400, 'INVALID_FIELD', 'for is missing');
    return send(body.for, {
      category: 'system',
      type: 'note',
      message: 'A note',
      href: '/inbox',
      // By default, each notification has a group of its own.
      group: now(),
      ...body,
    });
  });
};

export default feedArea;
