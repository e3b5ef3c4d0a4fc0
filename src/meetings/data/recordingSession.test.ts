/*
 * Checks which sessions count as busy: those not yet hydrated, in an unfinished status, with a
 * kept file or with a pending upload.
 */
import { IDLE_RECORDING, recordingIsBusy } from './recordingSession';

// The first row's session is idle, so only hydrated = false makes it busy.
test.each([
  ['not restored yet', IDLE_RECORDING, false, true],
  ['idle', IDLE_RECORDING, true, false],
  ['waiting for review', { ...IDLE_RECORDING, status: 'review' as const }, true, true],
  ['an error without a kept file', { ...IDLE_RECORDING, status: 'error' as const }, true, false],
  [
    'an error with a kept file',
    { ...IDLE_RECORDING, status: 'error' as const, audioUri: 'file' },
    true,
    true,
  ],
  ['an upload still to run', { ...IDLE_RECORDING, pendingUpload: true }, true, true],
])('a restart could lose recorded sound: %s', (_, session, hydrated, busy) => {
  expect(recordingIsBusy({ session, hydrated })).toBe(busy);
});
