/*
 * Runs the frame loop on a clock that starts at 0, with pictures named after the time they were
 * begun.
 */
import { wait } from '@/services/timing';
import { sendCameraFrames } from './cameraFrames';

test('a slow picture delays the next, a failed one is skipped, and none is sent after the end', async () => {
  jest.useFakeTimers({ now: 0 });
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
  const frames: string[] = [];
  async function capture() {
    const takenAt = Date.now();
    if (takenAt === 2000) throw new Error('The camera is turning');
    await wait(takenAt === 0 ? 1500 : 500);
    return `at ${takenAt}`;
  }

  const stop = sendCameraFrames({ capture }, (frame) => frames.push(frame));
  // The tick at 1000 falls into the first picture, 2000 fails, 3000 delivers at 3500, and the
  // picture begun at 4000 would finish at 4500, after the stop.
  await jest.advanceTimersByTimeAsync(4200);
  stop();
  await jest.advanceTimersByTimeAsync(3000);
  expect(frames).toEqual(['at 0', 'at 3000']);
  expect(warn).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
});
