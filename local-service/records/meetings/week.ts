// Sample events for a linked calendar.

import { randomUUID } from 'node:crypto';

const attendee = (name: string | null, email: string, response_status: string, is_organizer = false) => ({
  name,
  email,
  response_status,
  is_organizer,
});

const CREW = [
  attendee('Asha Verma', 'asha@harbour.test', 'accepted', true),
  attendee('Maya Lindqvist', 'maya@marrowtide.test', 'accepted'),
  attendee(null, 'tomas.berg@harbour.test', 'tentative'),
  attendee('Priya Nair', 'priya@saffron.test', 'needsAction'),
  attendee('Jonas Holm', 'jonas@harbour.test', 'declined'),
];

const MEET = 'https://meet.google.com/tid-epoo-lan';
const ZOOM = 'https://zoom.us/j/5550123456';
const TEAMS = 'https://teams.microsoft.com/l/meetup-join/harbour';

const CANCELLED = 'Fire drill';

const DAY_MINUTES = 24 * 60;

/**
 * Title, start in hours from now, length in minutes, link to the call, number of attendees. Whole days start at midnight.
 */
const WEEK = [
  // Two days, since it may already be tomorrow where the user is.
  ['Harbour festival', 0, 2 * DAY_MINUTES, null, 0],
  [CANCELLED, -0.25, 60, MEET, 5],
  ['Crew briefing', -0.25, 45, MEET, 5],
  ['Second quote for the pier', 1.5, 30, ZOOM, 2],
  ['Coffee with the harbour master', 3, 60, null, 0],
  ['Winter timetable review', 24, 90, TEAMS, 4],
  ['Life jacket check', 27, 30, null, 1],
  ['Life jacket check', 51, 45, null, 1],
  ['Island weekend: last questions', 72, 60, MEET, 3],
  ['Harbour board', 144, 120, ZOOM, 5],
] as const;

const QUARTER_HOUR_MS = 15 * 60_000;

export function comingWeek() {
  const thisQuarterHour = Math.floor(Date.now() / QUARTER_HOUR_MS) * QUARTER_HOUR_MS;
  // As in the hosted service, repetitions of an event share its id.
  const ids = new Map<string, string>(WEEK.map(([title]) => [title, randomUUID()]));
  return WEEK.map(([title, hours, minutes, meeting_url, attendees]) => {
    const start =
      // As in linked calendars, whole days have no time zone.
      minutes >= DAY_MINUTES ? new Date().setUTCHours(0, 0, 0, 0) : thisQuarterHour + hours * 3_600_000;
    return {
      id: ids.get(title) ?? '',
      title,
      description: meeting_url && '<p>Tides, crew &amp; weather.</p><p>Bring the <b>logbook</b>.</p>',
      start_time: new Date(start).toISOString(),
      end_time: new Date(start + minutes * 60_000).toISOString(),
      meeting_url,
      bot_scheduled: false,
      organizer_email: 'asha@harbour.test',
      attendees: CREW.slice(0, attendees),
      user_notes: null as string | null,
      is_deleted: title === CANCELLED,
    };
  });
}
