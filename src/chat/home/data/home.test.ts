/*
 * Checks the rules behind the home screen without rendering: which events are upcoming, how their
 * rows read, which suggestions appear and in which places, and how the user is greeted. Events are
 * placed by their distance in minutes from a fixed NOW, which is passed to the functions, so the
 * results don't depend on the clock.
 */
import type { CalendarEvent } from '@/meetings/data/calendar/events';
import { agendaRows, upcomingHomeEvents } from './agenda';
import { greetingKey, greetingName } from './greeting';
import { type HomeAction, homeActions, keepPlaces } from './homeActions';

/**
 * Has no time zone, so it is read as local time. Half past midnight puts an event of an hour ago
 * on the previous calendar day.
 */
const NOW = new Date('2025-03-15T00:30').getTime();
const inMinutes = (minutes: number) => new Date(NOW + minutes * 60_000).toISOString();
/**
 * The cast allows events with few fields. `is_deleted` is missing by default, which counts as not
 * deleted.
 */
const event = (id: string, from: number, to: number, more?: Partial<CalendarEvent>) =>
  ({ id, start_time: inMinutes(from), end_time: inMinutes(to), meeting_url: null, ...more }) as CalendarEvent;

test('events that are over, invalid, deleted or duplicated are left out', () => {
  // The two weekly events share an id but start at different times, so both have to survive.
  const [weekly, again, running] = [
    event('weekly', 60, 90),
    event('weekly', 600, 630),
    event('running', -5, 5),
  ];
  // The input is unsorted on purpose. "over" ends exactly at NOW, "backwards" has no duration, and
  // the copy titled "twice" loses to the `weekly` before it. "fourth" is valid, but falls outside
  // the limit of three.
  const events = [
    again,
    event('over', -30, 0),
    event('backwards', 30, 30),
    event('deleted', 1, 30, { is_deleted: true }),
    event('unreadable', 1, 30, { start_time: 'soon' }),
    weekly,
    { ...weekly, title: 'twice' },
    event('fourth', 900, 930),
    running,
  ];
  expect(upcomingHomeEvents(events, NOW)).toEqual([running, weekly, again]);
});

test('whole-day events don’t hide the call that is going on', () => {
  // NOW is 00:30, so these last from midnight to midnight.
  const wholeDay = ['leave', 'birthday', 'holiday'].map((id) => event(id, -30, 24 * 60 - 30));
  const call = event('call', -5, 30);
  expect(upcomingHomeEvents([...wholeDay, call], NOW)).toEqual([...wholeDay.slice(0, 2), call]);
  expect(upcomingHomeEvents(wholeDay, NOW)).toEqual(wholeDay);
});

// Events last 90 minutes, so the one that began 60 minutes ago still has 30 to go. 47 hours after
// NOW is 23:30 on the next day, hence "tomorrow", while 48 hours reach the day after that and show
// a date.
test.each([
  [-60, 'https://call.test', { day: 'yesterday', time: '23:30', live: true, joinable: true }],
  [0, 'tel:112', { day: 'Sat, Mar 15', time: '00:30', live: true, joinable: false }],
  [15, 'HTTP://call.test', { live: false, joinable: true }],
  [15.01, 'https://call.test', { joinable: false }],
  [47 * 60, null, { day: 'tomorrow', time: '23:30' }],
  [48 * 60, null, { day: 'Mon, Mar 17' }],
])('the row of an event in %d minutes at %s', (minutes, meeting_url, row) => {
  expect(agendaRows([event('call', minutes, minutes + 90, { meeting_url })], 'en-US', NOW)).toMatchObject([
    row,
  ]);
});

// An empty id stands for having no chat to resume, as homeActions skips chats without one. Sources
// come after "focus" but before the other general suggestions, and zero contexts remove them.
test.each([
  [true, 'chat', 2, 'meeting resume focus'],
  [true, '', 2, 'meeting focus sources'],
  [true, '', 0, 'meeting focus research'],
  [false, 'chat', 2, 'resume focus sources'],
  [false, 'chat', 0, 'resume focus research'],
  [false, '', 2, 'focus sources research'],
  [false, '', 0, 'focus research write'],
])(
  'with an event: %s, a chat: "%s" and %d contexts, these are suggested: %s',
  (hasEvent, id, contexts, kinds) => {
    const actions = homeActions(
      hasEvent ? [event('call', 5, 30)] : [],
      [{ id, title: 'Notes' }],
      contexts,
      NOW,
    );
    // With no earlier places, keepPlaces just takes the first three.
    expect(
      keepPlaces(actions, [])
        .map(({ kind }) => kind)
        .join(' '),
    ).toBe(kinds);
  },
);

test('the next meeting is suggested, however many holidays and birthdays began before it', () => {
  // Four events are more than the usual limit of three. homeActions raises it to the number of
  // events before it looks for a timed one.
  const allDay = ['holiday', 'birthday', 'leave'].map((id) => event(id, -30, 23.5 * 60));
  expect(homeActions([...allDay, event('call', 10, 40)], [], 0, NOW)[0]).toMatchObject({
    event: { id: 'call' },
  });
});

// In the second case the meeting no longer applies. The first suggestion that wasn't shown,
// "research", takes over its place, the other two stay where they were, and "write" is cut off.
test.each([
  ['resume focus sources', 'meeting resume focus sources research', 'resume focus sources'],
  ['meeting resume focus', 'resume focus research write', 'research resume focus'],
])('after "%s", of "%s" these are shown: "%s"', (before, possible, shown) => {
  const kinds = (text: string) => text.split(' ') as HomeAction['kind'][];
  const actions = kinds(possible).map((kind) => ({ kind }) as HomeAction);
  expect(keepPlaces(actions, kinds(before)).map(({ kind }) => kind)).toEqual(kinds(shown));
});

// The hours are the edges of each part of the day. The set shrinks to one key only if they all
// agree.
test.each([
  ['night', [21, 0, 4]],
  ['morning', [5, 11]],
  ['afternoon', [12, 16]],
  ['evening', [17, 20]],
])('it is %s at %j', (part, hours) => {
  expect(new Set(hours.map(greetingKey))).toEqual(new Set([`home.greeting.${part}`]));
});

// The account name is used even while the profile loads, but the email address has to wait. In the
// last case the blank display name is trimmed to nothing, so the part before the @ is used.
test.each([
  [{ data: { display_name: ' Asha Verma' }, isLoading: false }, 'Tomas Berg', 'Asha'],
  [{ isLoading: true }, 'Tomas Berg', 'Tomas'],
  [{ isLoading: true }, null, undefined],
  [{ data: { display_name: ' ' }, isLoading: false }, null, 'maya'],
])('the profile %j and the account name %s greet %s', (profile, full_name, name) => {
  expect(greetingName({ email: 'maya@harbour.test', user_metadata: { full_name } }, profile)).toBe(name);
});
