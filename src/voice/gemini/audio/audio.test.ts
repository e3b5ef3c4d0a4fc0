/*
 * Tests the playback of the model's speech and the waiting tone, with a mock player and a test
 * clock that moves only when told. The progress is computed from the clock and the length of the
 * chunks, so no sound is needed.
 */
import type { PlayerOptions, PlayerOutput } from '@/services/device/liveAudio/pcmPlayer.types';
import { createTestClock } from '@/testing/testClock';
import { speechOf } from '@/testing/testGeminiCall';
import { createGeminiAudioPlayback } from './playback';
import { playWaitingTone } from './waitingTone';

function createPlayer(echoCancellation: PlayerOutput['echoCancellation'] = null) {
  const player = {
    echoCancellation,
    play: jest.fn(),
    stop: jest.fn(),
    setVolume: jest.fn(),
    setMakeUpGain: jest.fn(),
    close: jest.fn(),
  };
  return { player, clock: createTestClock(), openPlayer: jest.fn((_options?: PlayerOptions) => player) };
}

test('the progress counts speech without a gap, and leaves out chunks that failed to play', async () => {
  const { player, clock, openPlayer } = createPlayer();
  const playback = createGeminiAudioPlayback({ openPlayer, clock });
  playback.scheduleChunk(speechOf(100));
  await clock.pass(30);
  playback.scheduleChunk(speechOf(100));
  playback.scheduleChunk('no base64!');
  // Two chunks make 200 ms. After 30 ms, 70 ms of the first and all 100 ms of the second are left.
  // The broken chunk adds nothing.
  expect(playback.getSpokenProgress()).toEqual({ playedMs: 30, queuedMs: 170 });
  // Long enough to empty the queue, so the next chunk starts the count anew.
  await clock.pass(500);
  playback.scheduleChunk(speechOf(100));
  player.play.mockImplementation(() => {
    throw new Error('Gone');
  });
  playback.scheduleChunk(speechOf(100));
  // The player threw before the last chunk was counted, so only the one before it is queued.
  expect(playback.getSpokenProgress()).toEqual({ playedMs: 0, queuedMs: 100 });
});

// Without a reported echo cancellation, the loudness of `voiceChat` applies.
test.each([
  ['swAEC', 0.45, 0],
  [null, 1, 4],
] as const)('with the echo cancellation %s, the volume is %d and the gain %d dB', (mode, volume, gain) => {
  const { player, clock, openPlayer } = createPlayer(mode);
  const onLevel = jest.fn();
  createGeminiAudioPlayback({ openPlayer, clock, onLevel }).init();
  expect([player.setVolume.mock.calls, player.setMakeUpGain.mock.calls]).toEqual([[[volume]], [[gain]]]);
  // The root of 0.25 is 0.5, which gives 80 × 0.5 − 80 = −40 dB, an amplitude of 0.01.
  openPlayer.mock.lastCall?.[0]?.onLevel?.(0.25);
  expect(onLevel).toHaveBeenCalledWith(expect.closeTo(0.01, 6));
});

test('if the build has no player, this is reported once, and nothing counts as playing', () => {
  const onUnsupported = jest.fn();
  const openPlayer = () => {
    throw new Error('No module');
  };
  const playback = createGeminiAudioPlayback({ openPlayer, clock: createTestClock(), onUnsupported });
  playback.scheduleChunk(speechOf(100));
  playback.scheduleChunk(speechOf(100));
  // The first failure marks the player as closed, so the second chunk doesn't try to open it
  // again.
  expect([onUnsupported.mock.calls.length, playback.isDraining()]).toEqual([1, false]);
});

test('the waiting tone repeats four soft notes that end in silence', async () => {
  const { player, clock, openPlayer } = createPlayer();
  const stop = playWaitingTone(openPlayer, clock);
  await clock.pass(2080);
  stop();
  // A tone that went on after `stop` would add notes here.
  await clock.pass(2000);
  const notes = player.play.mock.calls.map(([bytes]) => new Int16Array(bytes.buffer));
  const [first = new Int16Array()] = notes;
  // Five notes were played but only four differ, so the pattern has begun again.
  expect([notes.length, new Set(notes.map((note) => note.join())).size, first.length]).toEqual([
    5, 4, 12_480,
  ]);
  // The peak may differ from 0.35 by less than 0.05, and from sample 7200 on each sample must be
  // zero.
  expect([Math.max(...first) / 0x7fff, first.subarray(7200).some(Boolean)]).toEqual([
    expect.closeTo(0.35, 1),
    false,
  ]);
});
