import { busySnapshot, IDLE_BUSY, publishBusy, releaseBusy, whileUploading } from './busyStore';

test('the app is busy while any source says so, and the snapshot changes only with a flag', () => {
  publishBusy('chat', { composing: true });
  const composing = busySnapshot();
  expect(composing).toEqual({ ...IDLE_BUSY, composing: true });

  publishBusy('chat', { composing: true });
  publishBusy('canvas', { composing: true, uploading: false });
  releaseBusy('canvas');
  releaseBusy('unknown');
  expect(busySnapshot()).toBe(composing);

  releaseBusy('chat');
  expect(busySnapshot()).toEqual(IDLE_BUSY);
});

test('the app is uploading until the last upload has ended, however it ends', async () => {
  const failure = new Error('No room');
  let endSecond = () => {};
  const second = whileUploading(
    new Promise<void>((resolve) => {
      endSecond = resolve;
    }),
  );
  await expect(whileUploading(Promise.reject(failure))).rejects.toBe(failure);
  expect(busySnapshot().uploading).toBe(true);
  endSecond();
  await second;
  expect(busySnapshot()).toEqual(IDLE_BUSY);
});
