/*
 * Checks whether a restart would count as losing recorded sound, for sessions that differ from an
 * empty idle one only in the fields a row names, before and after hydration.
 */
import { createEmptySession, type RecordingSession, recordingIsBusy } from './recordingSession';

test.each<[string, Partial<RecordingSession>, boolean, boolean]>([
  ['not restored yet', {}, false, true],
  ['idle', {}, true, false],
  ['waiting for review', { status: 'review' }, true, true],
  ['an error without a kept file', { status: 'error' }, true, false],
  ['an error with a kept file', { status: 'error', audioUri: 'file' }, true, true],
  ['an upload still to run', { pendingUpload: true }, true, true],
])('a restart could lose recorded sound: %s', (_, session, hydrated, busy) => {
  // The row's fields are spread last, so they override the idle defaults.
  expect(recordingIsBusy({ session: { ...createEmptySession(), ...session }, hydrated })).toBe(busy);
});
