/*
 * Checks that the flags of several sources are combined into one snapshot.
 */
import { busySnapshot, IDLE_BUSY, publishBusy, releaseBusy } from './busyStore';

test('the app is busy while any source says so, and the snapshot changes only with a flag', () => {
  publishBusy('chat', { composing: true });
  const composing = busySnapshot();
  expect(composing).toEqual({ ...IDLE_BUSY, composing: true });

  publishBusy('chat', { composing: true });
  publishBusy('canvas', { composing: true, uploading: false });
  releaseBusy('canvas');
  releaseBusy('unknown');
  // `toBe` compares identity: an equal but new object would notify the store's listeners for
  // nothing.
  expect(busySnapshot()).toBe(composing);

  releaseBusy('chat');
  expect(busySnapshot()).toEqual(IDLE_BUSY);
});
