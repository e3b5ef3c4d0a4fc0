// Simulates the routes for the user's linked calendar, and the bot that joins and records the call of an event.

import { randomBytes, randomUUID } from 'node:crypto';
import type { FastifyRequest } from 'fastify';
import { html, page } from '../../core/page';
import { readFields, readNumber, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { now } from '../../core/time';
import { originOf } from '../../records/files';
import { type Meeting, meetings, platformOf } from '../../records/meetings/meetings';
import { comingWeek } from '../../records/meetings/week';

/**
 * What is kept for one linked calendar. `syncedAt` is in milliseconds and lies in the future while
 * the events are still "loading".
 */
type Calendar = {
  provider: string;
  email: string;
  syncedAt: number;
  autoRecord: boolean;
  events: ReturnType<typeof comingWeek>;
};

/** An authorisation that the user hasn't finished yet. */
type Attempt = { userId: string; provider: string; completionToken: string; code: string };

type ProviderRoute = { Params: { provider: string } };
type EventRoute = { Params: { id: string } };

/**
 * The keys are the values accepted in the path when an authorisation starts; the names appear in
 * the title of the sign-in page.
 */
const PROVIDERS = new Map([
  ['google', 'Google'],
  ['microsoft', 'Microsoft'],
]);
/** Opens the app, if it is installed on this phone. */
const RETURN_LINK = 'marrowtide://meetings';
/** How long a newly linked calendar takes to load its events. */
const SYNC_MS = 4000;

/**
 * Linking takes three requests that share `attempts`: the first creates an attempt and returns the
 * page's address, the page hands code and state to the app through the return link, and the
 * callback uses the attempt up and links the calendar.
 */
const calendar: Area = (app, service) => {
  const store = meetings(service);
  const { userIdOf } = store;
  const calendars = service.memory.createMap<Calendar>();
  // By the OAuth parameter `state`.
  const attempts = new Map<string, Attempt>();
  /** Each user's factor for simulated delays. */
  const paces = new Map<string, number>();
  // An entry stays here after its bot is cancelled, so whoever reads it must look at
  // `bot_scheduled` too.
  const botMeetingsByEvent = new Map<string, Meeting>();

  // Linking again replaces the user's entry as a whole: `autoRecord` goes back to false, and
  // `comingWeek` is called anew.
  const linkCalendar = (userId: string, provider: string, email: string, syncedAt: number) =>
    calendars.set(userId, { provider, email, syncedAt, autoRecord: false, events: comingWeek() });

  service.docs.describeTestUserOption('calendar: true', 'a linked calendar with a week of events');
  // Because of `??`, an explicit `calendar: false` wins over `workspace`. A calendar linked here
  // counts as synced at once, whereas one linked through the callback has to wait.
  service.onNewUser(({ id, email }, options) => {
    paces.set(id, readNumber(options.pace, 1));
    // The option `workspace` asks for the sample data of the ready account.
    if (options.calendar ?? options.workspace) linkCalendar(id, 'google', email, Date.now());
  });

  // Returns the stored entry itself, not a copy, so a caller can change a setting by assigning to
  // the result.
  async function requireCalendar(request: FastifyRequest) {
    const linked = calendars.get(await userIdOf(request));
    if (!linked) throw new ServiceError(404, 'NOT_CONNECTED', 'No calendar is linked');
    return linked;
  }

  // Searches just the calendar of the user who asks, so the id of somebody else's event gives a
  // 404. It doesn't wait for the sync to finish.
  async function requireEvent(request: FastifyRequest<EventRoute>) {
    const event = (await requireCalendar(request)).events.find(({ id }) => id === request.params.id);
    if (!event) throw new ServiceError(404, 'NOT_FOUND', 'There is no such event');
    return event;
  }

  app.get('/api/calendar/connection', async (request) => {
    const linked = calendars.get(await userIdOf(request));
    if (!linked) return { connection: null };
    // No timer ends the sync. The status follows from comparing `syncedAt` with the clock at each
    // request.
    const isSynced = linked.syncedAt <= Date.now();
    return {
      connection: {
        status: isSynced ? 'synced' : 'syncing',
        status_message: null,
        platform: linked.provider === 'microsoft' ? 'outlook' : 'google_calendar',
        oauth_email: linked.email,
        last_synced_at: isSynced ? now() : null,
        auto_record_enabled: linked.autoRecord,
      },
    };
  });

  app.delete('/api/calendar/connection', async (request) => ({
    success: calendars.delete(await userIdOf(request)),
  }));

  app.patch('/api/calendar/connection/settings', async (request) => {
    // Anything but `true`, including a missing field, switches recording off.
    (await requireCalendar(request)).autoRecord = readFields(request.body).auto_record_enabled === true;
    return { success: true };
  });

  app.get<ProviderRoute>('/api/calendar/auth/:provider', async (request) => {
    const userId = await userIdOf(request);
    const { provider } = request.params;
    if (!PROVIDERS.has(provider)) throw new ServiceError(404, 'NOT_FOUND', 'There is no such provider');
    // `state` travels in the page's address and finds the attempt again. `completionToken` is
    // returned to the app alone and appears neither in the address nor on the page.
    const [state, completionToken] = [randomUUID(), randomBytes(32).toString('hex')];
    attempts.set(state, {
      userId,
      provider,
      completionToken,
      code: randomUUID(),
    });
    return { url: `${originOf(request)}/local/calendar/authorize?state=${state}`, completionToken };
  });

  app.get<{ Querystring: { state?: string } }>('/local/calendar/authorize', async (request, reply) => {
    const { state = '' } = request.query;
    // The attempt is read but not deleted, so the page can be loaded again until the callback has
    // run.
    const attempt = attempts.get(state);
    if (!attempt) throw new ServiceError(400, 'INVALID_STATE', 'This authorisation is over');
    return reply.type('text/html').send(
      page(
        `Link your ${PROVIDERS.get(attempt.provider)} calendar`,
        html`<p>This page stands for the provider's own. Marrowtide would like to see your events.</p>
<form action="${RETURN_LINK}">
  <input type="hidden" name="calendar_provider" value="${attempt.provider}">
  <input type="hidden" name="calendar_code" value="${attempt.code}">
  <input type="hidden" name="calendar_state" value="${state}">
  <button>Allow</button>
</form>`,
      ),
    );
  });

  app.post<ProviderRoute>('/api/calendar/auth/:provider/callback', async (request) => {
    const { id, email } = (await service.senders.requireSession(request)).account;
    const { state, code, completionToken } = readFields(request.body);
    const attempt = attempts.get(readText(state));
    // Deleting before the checks makes a state good for one callback. After a failed one, the user
    // has to start a new authorisation.
    attempts.delete(readText(state));
    // Only the device that started the authorisation knows its `completionToken`.
    const isOwn = attempt?.userId === id && attempt.provider === request.params.provider;
    // `isOwn` must come first: it is false if there is no attempt, and then the fields of
    // `attempt` aren't read.
    if (!isOwn || attempt.code !== code || attempt.completionToken !== completionToken) {
      throw new ServiceError(400, 'INVALID_STATE', 'This authorisation was not begun here');
    }
    // With a pace of 0.25, the sync takes 1000 ms instead of 4000.
    linkCalendar(id, attempt.provider, email, Date.now() + SYNC_MS * (paces.get(id) ?? 1));
    return { success: true };
  });

  app.get('/api/calendar/events', async (request) => {
    const linked = calendars.get(await userIdOf(request));
    // Without a calendar, or while it is syncing, the list is empty rather than an error.
    const events = linked && linked.syncedAt <= Date.now() ? linked.events : [];
    // The end of the event decides, so one that is going on now is still listed.
    const coming = events.filter(({ end_time }) => Date.parse(end_time) > Date.now());
    const meetingOf = ({ id, bot_scheduled }: (typeof events)[number]) =>
      (bot_scheduled && botMeetingsByEvent.get(id)?.record.id) || null;
    return { events: coming.map((event) => ({ ...event, meeting_id: meetingOf(event) })) };
  });

  app.patch<EventRoute>('/api/calendar/events/:id', async (request) => {
    const { id } = await requireEvent(request);
    const user_notes = readText(readFields(request.body).user_notes) || null;
    // Sets the notes on every event in this calendar with that id, not just on the one
    // `requireEvent` found first. Empty notes are stored as null.
    for (const event of (await requireCalendar(request)).events)
      if (event.id === id) event.user_notes = user_notes;
    return { user_notes };
  });

  app.post<EventRoute>('/api/calendar/events/:id/bot', async (request) => {
    const event = await requireEvent(request);
    const platform = platformOf(event.meeting_url ?? '');
    if (!platform) throw new ServiceError(400, 'INVALID_MEETING_URL', 'The event has no link to a call');
    // Asking twice succeeds twice but adds one meeting and one timer.
    if (!event.bot_scheduled) {
      const values = {
        title: event.title,
        platform,
        scheduled_at: event.start_time,
        recall_bot_id: randomUUID(),
      };
      const meeting = store.add(await userIdOf(request), values);
      // The bot joins when the event starts: in 600,000 ms if that is ten minutes away. For an
      // event that has already begun, the difference is negative and is raised to 0.
      meeting.timer = setTimeout(
        () => store.joinCall(meeting),
        Math.max(Date.parse(event.start_time) - Date.now(), 0),
      ).unref();
      botMeetingsByEvent.set(event.id, meeting);
    }
    event.bot_scheduled = true;
    return { success: true };
  });

  app.delete<EventRoute>('/api/calendar/events/:id/bot', async (request) => {
    const event = await requireEvent(request);
    const meeting = botMeetingsByEvent.get(event.id);
    // A meeting whose call has started is kept; one still waiting is removed. In both cases the
    // flag is cleared, so the bot can be scheduled again, and the new meeting then replaces the
    // old entry in the map.
    if (meeting && !meeting.record.started_at) store.remove(meeting);
    event.bot_scheduled = false;
    return { success: true };
  });
};

export default calendar;
