import { useMutation, useQuery } from '@tanstack/react-query';
import { use } from 'react';
import { DAY_MS, readCalendarDay } from '@/services/calendarDays';
import { callApi } from '@/services/callApi';
import { deletion, makeOnce, makeSure } from '@/services/makeOnce';
import { asFlag, asRecords, asText } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { apiPath } from '@/services/requests';
import { showChange } from '@/services/showChange';
import { singleFlight } from '@/services/singleFlight';
import { IsScreenOnTop } from '@/ui/overlay/layers';
import { emptyIfSignedOut } from '../meetingsApi';

export type CalendarEvent = ReturnType<typeof readCalendarEvent>;
export type CalendarAttendee = CalendarEvent['attendees'][number];

type EventsResponse = { events: CalendarEvent[] };

const readCallLink = (value: unknown) => {
  const link = asText(value)?.trim();
  return link && /^https?:\/\//i.test(link) ? link : null;
};

/**
 * A whole-day event has dates, but no time zone, so its times are midnights in UTC. For the user, it lasts from midnight
 * to midnight where they are.
 */
function readTimes(event: Record<string, unknown>) {
  const [start_time, end_time] = [asText(event.start_time) ?? '', asText(event.end_time) ?? ''];
  const [start, end] = [Date.parse(start_time), Date.parse(end_time)];
  const isWholeDay = start < end && start % DAY_MS === 0 && end % DAY_MS === 0;
  if (!isWholeDay) return { start_time, end_time };
  const toLocal = (time: string) =>
    readCalendarDay(new Date(time).toISOString().slice(0, 10))?.toISOString() ?? time;
  return { start_time: toLocal(start_time), end_time: toLocal(end_time) };
}

export const readCalendarEvent = (event: Record<string, unknown>) => ({
  id: asText(event.id) ?? '',
  title: asText(event.title) ?? '',
  /** Plain text or HTML. */
  description: asText(event.description),
  ...readTimes(event),
  /** Only http and https links, because anybody can send an invitation with any address. */
  meeting_url: readCallLink(event.meeting_url),
  /** The id of the meeting that belongs to the event's call, if there is one. */
  meeting_id: asText(event.meeting_id),
  /** Whether a notetaker (a bot) will record the event's call. */
  bot_scheduled: asFlag(event.bot_scheduled),
  organizer_email: asText(event.organizer_email),
  attendees: asRecords(event.attendees, (attendee) => ({
    email: asText(attendee.email),
    name: asText(attendee.name),
    /** "accepted", "declined", "tentative" or "needsAction". */
    response_status: asText(attendee.response_status),
    is_organizer: asFlag(attendee.is_organizer),
  })),
  user_notes: asText(event.user_notes),
  is_deleted: asFlag(event.is_deleted),
});

export const fetchCalendarEvents = (type = 'upcoming', limit = 50): Promise<EventsResponse> =>
  callApi(apiPath`calendar/events`, { query: { type, limit } }).then(
    ({ events }) => ({ events: asRecords(events, readCalendarEvent).filter((event) => !event.is_deleted) }),
    emptyIfSignedOut({ events: [] }),
  );

export async function updateCalendarEventNotes(id: string, user_notes: string) {
  const response = await makeSure(() =>
    callApi(apiPath`calendar/events/${id}`, { method: 'PATCH', body: { user_notes } }),
  );
  return { user_notes: asText(response.user_notes) };
}

/** Sends a notetaker (a bot) to the event's call. A double press sends only one. */
export const scheduleBot = singleFlight(
  (id: string) =>
    makeOnce<unknown>(
      `notetaker ${id}`,
      () => callApi(apiPath`calendar/events/${id}/bot`, { method: 'POST' }),
      async () =>
        (await fetchCalendarEvents()).events.find((event) => event.id === id && event.bot_scheduled),
    ),
  (id) => id,
);

export const unscheduleBot = (id: string) =>
  deletion(() => callApi(apiPath`calendar/events/${id}/bot`, { method: 'DELETE' }));

const queryKey = queryKeys.calendar.events;
const REFRESH_MS = 60_000;
const NO_EVENTS: CalendarEvent[] = [];

const refetch = () => queryClient.invalidateQueries({ queryKey });

/** Shows the change at once. The returned refetch keeps the mutation pending. */
const showNotetaker = (bot_scheduled: boolean) => (_response: unknown, id: string) => {
  showChange(id, { bot_scheduled });
  void queryClient.invalidateQueries({ queryKey: queryKeys.meetings.list });
  return refetch();
};

/** The linked calendar's upcoming events, which are only polled while the screen is on top. */
export function useCalendarEvents(enabled = true) {
  const isOnTop = use(IsScreenOnTop);
  const { data, isLoading, isError } = useQuery({
    queryKey,
    queryFn: () => fetchCalendarEvents(),
    enabled: enabled && isOnTop,
    staleTime: REFRESH_MS,
    refetchInterval: REFRESH_MS,
    refetchOnReconnect: false,
  });
  const scheduling = useMutation({ mutationFn: scheduleBot, onSuccess: showNotetaker(true) });
  const unscheduling = useMutation({ mutationFn: unscheduleBot, onSuccess: showNotetaker(false) });
  const notes = useMutation({
    mutationFn: ({ id, text }: { id: string; text: string }) => updateCalendarEventNotes(id, text),
    onSuccess: (saved, { id }) => showChange(id, saved),
  });

  return {
    events: data?.events ?? NO_EVENTS,
    isLoading,
    isError,
    scheduleBot: scheduling.mutateAsync,
    unscheduleBot: unscheduling.mutateAsync,
    botPendingEventId: [scheduling, unscheduling].find(({ isPending }) => isPending)?.variables ?? null,
    saveNotes: (id: string, text: string) => notes.mutateAsync({ id, text }),
    refetch,
  };
}
