/*
 * Checks when the queue starts its pieces, using a fake audio context whose clock the test sets by
 * hand.
 */
import { createPcmQueue } from './pcmQueue';

test('pieces follow each other without a gap, and with a delay after a silence or a stop', () => {
  const starts: number[] = [];
  const playing = new Set<object>();
  const node = () => ({ connect() {}, gain: {} });
  const context = {
    currentTime: 1,
    state: 'running',
    createAnalyser: node,
    createGain: node,
    createBuffer: () => ({ copyToChannel() {} }),
    createBufferSource: () => ({
      ...node(),
      start(when: number) {
        starts.push(Math.round(when * 24_000));
        playing.add(this);
      },
      stop() {},
      disconnect() {
        playing.delete(this);
      },
    }),
  };
  const queue = createPcmQueue(context as unknown as AudioContext, {});
  const playAt = (seconds: number) => {
    context.currentTime = seconds;
    queue.play(new Uint8Array(2 * 2401));
  };

  // Each piece has 2401 samples. At 1.24 s the clock is at sample 29,760 and the second piece ends
  // at 30,242, so the third follows it directly. At 2 s (48,000) the third has ended at 32,643, so
  // all three are dropped and only the fourth remains.
  for (const seconds of [1, 1.001, 1.24, 2]) playAt(seconds);
  expect(playing.size).toBe(1);
  queue.stop();
  expect(playing.size).toBe(0);
  playAt(2.01);
  // In samples (24,000 a second). After a silence or a stop, a piece starts 1440 samples after it arrives.
  expect(starts).toEqual([25_440, 27_841, 30_242, 49_440, 49_680]);
});
