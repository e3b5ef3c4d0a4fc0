/*
 * Checks how a failed meeting is explained and whether it offers a retry, which topics count as
 * placeholders, and how durations are rounded. The meetings go through `readMeeting`, so the label
 * functions get records of the same form as in the app.
 */
import { readMeeting } from './meeting';
import { getMeetingFormats } from './meetingFormats';
import { isMeetingRetryable, isPlaceholderTopic, meetingFailureReason } from './meetingLabels';

// Each row has the status, the message, further fields, the expected kind of reason and whether a
// retry is offered. "constructor" must not match a property that objects inherit.
test.each([
  ['failed', 'Timed out', { recall_bot_id: 'bot' }, 'generic', true],
  ['failed', 'Timed out', { platform: 'paste' }, 'generic', true],
  ['failed', 'Timed out', {}, 'generic', false],
  ['error', 'Timed out', { recording_url: 'file' }, 'generic', false],
  ['failed', ' bot_not_allowed ', { recall_bot_id: 'bot' }, 'known', false],
  ['failed', 'constructor', { recall_bot_id: 'bot' }, 'generic', true],
  ['failed', 'No speech detected in recording (12 s)', { recording_url: 'file' }, 'noSpeech', false],
  ['failed', 'Recording produced no audio chunks.', { duration_seconds: 40 }, 'noAudio', false],
  ['failed', 'Recording produced no audio chunks.', { duration_seconds: 0 }, 'known', false],
  ['failed', 'Bot encountered a fatal error. Cannot retry.', { platform: 'paste' }, 'generic', false],
  ['processing', 'bot_not_allowed', { recall_bot_id: 'bot' }, undefined, false],
])('a meeting that is %s with "%s" and %j', (bot_status, bot_status_message, values, reason, isRetryable) => {
  const meeting = readMeeting({ id: 'a', bot_status, bot_status_message, ...values });
  // The reason is null unless the meeting has failed, so `?.kind` is undefined in the last row.
  expect([meetingFailureReason(meeting)?.kind, isMeetingRetryable(meeting)]).toEqual([reason, isRetryable]);
});

test('the model’s placeholder for missing topics isn’t shown as a topic', () => {
  // The third topic begins with none of the pattern's words. The fourth begins with "Not enough",
  // but goes on after "information", where the pattern has to end.
  const topics = [
    'Insufficient data.',
    ' no substantive discussion',
    'Notes on data',
    'Not enough information provided',
  ];
  expect(topics.map(isPlaceholderTopic)).toEqual([true, true, false, false]);
});

test('durations and times in a transcript', () => {
  const { formatDuration, formatDurationBetween, formatTimestamp } = getMeetingFormats('en');
  expect([0, 30, 119, 3599, 3600, 5400].map(formatDuration)).toEqual([
    null,
    '1 min',
    '1 min',
    '59 min',
    '1 h',
    '1h 30m',
  ]);
  // The differences are -60 s, 29 s, 30 s and NaN: half a minute rounds up, and the first and last
  // become 0.
  const ends = ['09:59:00', '10:00:29', '10:00:30', 'never'];
  expect(ends.map((end) => formatDurationBetween('2026-01-05T10:00:00Z', `2026-01-05T${end}Z`))).toEqual([
    '0 min',
    '0 min',
    '1 min',
    '0 min',
  ]);
  expect([null, 59.9, 3725].map(formatTimestamp)).toEqual(['', '00:59', '62:05']);
});
