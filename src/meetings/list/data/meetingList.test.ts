/*
 * Checks that a list title loses its date only when that date is the given day, and that a search
 * ignores the space at its end.
 */
import { readMeeting } from '@/meetings/data/meeting';
import { ALL_PLATFORMS, filterMeetings, meetingListTitle } from './meetingList';

test.each([
  ['Team sync - Jan 5, 2025 3:04 PM', 'Team sync\u00a0·\u00a03:04\u00a0PM'],
  ['Team sync — JAN 5, 2025 3:04\u202fPM ', 'Team sync\u00a0·\u00a03:04\u00a0PM'],
  ['Team sync - Jan 6, 2025 3:04 PM', null],
  ['Team sync - 5 Jan 2025 15:04', null],
  [' - Jan 5, 2025 3:04 PM', null],
])('on 5 January the list shows "%s" without the date only if it is that day’s', (title, shown) => {
  // Null stands for a title that must come back unchanged. Months count from 0, so this is 5
  // January.
  expect(meetingListTitle(title, new Date(2025, 0, 5))).toBe(shown ?? title);
});

test('a space at the end of a search, as keyboards add it, doesn’t matter', () => {
  const meeting = readMeeting({ id: '1', title: 'Crew call' });
  expect(filterMeetings([meeting], 'call ', ALL_PLATFORMS)).toEqual([meeting]);
});
