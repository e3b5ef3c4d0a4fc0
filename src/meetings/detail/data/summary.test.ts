/*
 * Tests which text replaces a missing summary, which insights are shown and how citation times are
 * written. The meetings are built from a few fields with readMeeting, so the results also depend
 * on how it reads partial data.
 */
import { readMeeting } from '@/meetings/data/meeting';
import { citationTime, shownInsights, summaryPlaceholder } from './summary';

// Each row ends with the expected key, where null means no placeholder. The rows keep a summary of
// null apart from an empty one, because only the latter can stand for a text that was removed on
// purpose.
test.each([
  ['failed', null, null, false, 'detail.noSummary'],
  ['fatal', null, null, false, 'detail.summaryPending'],
  ['done', 'Generating Summary', null, false, 'detail.generatingSummary'],
  ['done', 'Generating Summary', '', false, 'detail.generatingSummary'],
  ['done', 'Generating Summary', '', true, 'detail.summaryDelayed'],
  ['done', null, null, true, 'detail.summaryDelayed'],
  ['done', null, null, false, 'detail.noSummary'],
  // The user may have emptied it.
  ['done', null, '', false, null],
])('without a summary: %s, "%s", %j, late: %s', (bot_status, bot_status_message, summary, isLate, key) => {
  const meeting = readMeeting({ id: 'a', bot_status, bot_status_message, summary });
  expect(summaryPlaceholder(meeting, isLate)).toBe(key);
});

test('an empty list of insights is replaced by the plain list, and times of 0 count as missing', () => {
  const meeting_insights = {
    action_items: [],
    decisions: [{ description: 'New', citations: [{ segment_index: 3, start_time: 0 }] }],
  };
  const shown = shownInsights(
    readMeeting({ id: 'a', meeting_insights, action_items: ['Old'], decisions: ['Old'] }),
  );
  expect(shown).toMatchObject({
    actions: [{ description: 'Old' }],
    decisions: [{ description: 'New' }],
    hasTimings: false,
  });
  // A time of 0 is a real start only if the meeting has timings. 3725.4 seconds are 62 minutes and
  // 5 seconds, and the minutes run past 59 instead of turning into hours.
  expect([citationTime(0, false), citationTime(0, true), citationTime(3725.4, true)]).toEqual([
    null,
    '0:00',
    '62:05',
  ]);
});
