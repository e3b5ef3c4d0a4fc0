/*
 * Checks the date rules of the agenda and the conversion of attendee names and HTML descriptions
 * to display text. The fixtures build local times in March 2026 and turn them into ISO strings,
 * which the functions parse back to local days. Where the current time matters, the tests pass it
 * in, so the real clock has no effect.
 */
import {
  defaultSelectedDay,
  eventsOnLocalDay,
  localDayKey,
  pickFeaturedEvent,
  syncFreshness,
  weekContaining,
} from './agenda';
import { displayName, getInitials, toPlainText } from './eventDetails';

const at = (day: number, hour = 0) => new Date(2026, 2, day, hour);
const event = (day: number, hour: number) => ({
  start_time: at(day, hour).toISOString(),
  end_time: at(day, hour + 1).toISOString(),
});
const invalid = { start_time: 'soon', end_time: '' };

test('a week ends on Sunday', () => {
  // 29 March is a Sunday, so `getDay()` is 0 and (0 + 6) % 7 goes 6 days back, to Monday the 23rd.
  const week = weekContaining(at(29, 23)).map(localDayKey);
  expect([week.length, week[0], week[6]]).toEqual([7, '2026-03-23', '2026-03-29']);
});

test('the agenda opens on today, or on the day of the first event if today has none', () => {
  // By noon the event at 8 is over and can't be the first start, but it still counts as an event
  // of today.
  expect(defaultSelectedDay([event(9, 8), event(2, 8)], at(2, 12))).toEqual(at(2));
  expect(defaultSelectedDay([invalid, event(9, 8), event(4, 8)], at(2, 12))).toEqual(at(9));
  expect(defaultSelectedDay([event(1, 8), event(9, 8)], at(2, 12))).toEqual(at(9));
  expect(defaultSelectedDay([invalid], at(2, 12))).toEqual(at(2));
  const conference = { ...event(9, 8), start_time: at(1, 8).toISOString() };
  expect(defaultSelectedDay([conference], at(2, 12))).toEqual(at(2));
});

test('the featured event is the one in progress, or else the earliest, even if it is over', () => {
  const day = eventsOnLocalDay([event(2, 9), invalid, event(3, 7), event(2, 8)], at(2));
  // At 9 the event from 8 to 9 no longer counts as live, since the end is exclusive. At 10 both
  // are over, so the earlier one is returned.
  expect([9, 10].map((hour) => pickFeaturedEvent(day, at(2, hour).getTime()))).toEqual([
    event(2, 9),
    event(2, 8),
  ]);
  const holiday = { start_time: at(2).toISOString(), end_time: at(3).toISOString() };
  expect(
    [[holiday, event(2, 8)], [holiday]].map((events) => pickFeaturedEvent(events, at(2, 8).getTime())),
  ).toEqual([event(2, 8), holiday]);
});

// The one-minute limit applies before rounding, the others after it: 59.5 rounds to 60 minutes and
// becomes 1 hour, and 47.5 hours round to 48 and become 2 days.
test.each([
  [-5, 'now', 0],
  [0.99, 'now', 0],
  [59.4, 'minutes', 59],
  [59.5, 'hours', 1],
  [47.5 * 60, 'days', 2],
])('a sync %d minutes ago', (minutes, unit, count) => {
  expect(syncFreshness(at(2).toISOString(), at(2).getTime() + minutes * 60_000)).toEqual({ unit, count });
});

test('a call is featured although it falls into a longer reserved time', () => {
  const reserved = { ...event(2, 9), end_time: at(2, 12).toISOString() };
  const call = { ...event(2, 10), meeting_url: 'https://call.test' };
  expect(pickFeaturedEvent([reserved, call], at(2, 10).getTime())).toBe(call);
  expect(pickFeaturedEvent([reserved, call], at(2, 9).getTime())).toBe(reserved);
});

test('an attendee’s name and initials come from their name or address', () => {
  expect(
    ['first.last_name@a.test', null].map((email) => displayName({ name: null, email }, 'Guest')),
  ).toEqual(['First Last Name', 'Guest']);
  expect([' asha devi verma', 'asha', 'tomas@a.test', ''].map(getInitials)).toEqual(['AV', 'AS', 'T', '?']);
  // The virama holds the first two consonants together as one match, and the vowel sign after them
  // counts as the second character.
  expect(getInitials('प्रिया')).toBe('प्रि');
});

// Entities are decoded in a single pass, so `&amp;lt;` ends as `&lt;` and not as a bracket.
// Bracketed links and addresses stay because `:` or `@` right after the name doesn't fit the tag
// pattern.
test.each([
  ['<p>Tides &AMP; <b>crew</b></p><br /><BR><p>Ropes</p>', 'Tides & crew\n\nRopes'],
  ['<div>A\r\n</div>\r\n</div>\r\n<div>B</div>', 'A\n\nB'],
  ['<ul><li>Budget</li><li>Hiring</li></ul>', 'Budget\nHiring'],
  [
    'Read the draft<https://a.test/1> of Asha <asha@a.test>',
    'Read the draft<https://a.test/1> of Asha <asha@a.test>',
  ],
  ['Write &amp;lt; for &lt;', 'Write &lt; for <'],
  ['<div> &nbsp;</div>', ''],
  ['Let&#39;s &quot;meet&quot;', 'Let\'s "meet"'],
])('the description %s', (html, text) => {
  expect(toPlainText(html)).toBe(text);
});
