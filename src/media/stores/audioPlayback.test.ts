/*
 * Tests the audio player against fake sounds, so that each test decides when a sound loads, fails
 * or reports its status. `openSound` is mocked to record each sound it opens in `sounds`, and a
 * reload therefore shows up as a further entry. A test usually opens a track, settles the newest
 * sound, sends reports or errors through the callbacks that the player passed in, and then checks
 * the stores or the commands that the sound received.
 */
import { openSound } from '@/services/device/media/sound';
import type { SoundOptions, SoundStatus } from '@/services/device/media/sound.types';
import { answerWithLinks, PRIVATE, sourceFor } from '@/testing/testLinks';
import { createAudioPlayback } from './audioPlayback';

jest.mock('@/services/device/media/sound', () => ({
  openSound: jest.fn(),
}));

/** The opened sounds, in order. */
let sounds: ReturnType<typeof fakeSound>[] = [];

function fakeSound(uri: string, options: SoundOptions) {
  // The promise runs its callback at once, so this placeholder is replaced before `fakeSound`
  // returns.
  let settle = (_failure?: Error) => {};
  const loaded = new Promise<void>((resolve, reject) => {
    settle = (failure) => (failure ? reject(failure) : resolve());
  });
  const command = () => jest.fn(async () => {});
  // The commands succeed but cause no status report. A test has to call `report` itself, even
  // after `play` or `pause`.
  return {
    uri,
    options,
    loaded,
    play: command(),
    pause: command(),
    seekTo: command(),
    setRate: command(),
    unload: jest.fn(),
    // Inside the method, `settle` is the variable above, not the method itself.
    async settle(failure?: Error) {
      settle(failure);
      await settled();
    },
    report: (status: Partial<SoundStatus>) =>
      options.onStatus({
        isPlaying: false,
        positionMs: 0,
        durationMs: 90_000,
        hasFinished: false,
        ...status,
      }),
    async break() {
      options.onError(new Error('broken'));
      await settled();
    },
  };
}

/**
 * `setImmediate` runs after the promise callbacks that are already queued, including those they
 * queue in turn, so the player has reacted by then.
 */
const settled = () => new Promise(setImmediate);
const lastSound = () => sounds.at(-1) as ReturnType<typeof fakeSound>;

beforeEach(() => {
  sounds = [];
  jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.mocked(openSound).mockImplementation(({ uri }, options) => {
    sounds.push(fakeSound(uri, options));
    return lastSound();
  });
});
afterEach(() => jest.restoreAllMocks());

/**
 * Returns while the sound is still loading. The test must settle it before it uses commands that
 * need the phase `ready`.
 */
async function open(url: string, chatId: string | null = 'c1') {
  const playback = createAudioPlayback(sourceFor);
  const close = playback.open({ url, chatId, autoPlay: false });
  await settled();
  return { playback, close };
}

test('a track with an expired link loads with a new one, without an error', async () => {
  answerWithLinks('new');
  const { playback } = await open(PRIVATE);
  await lastSound().settle(new Error('expired'));
  expect(playback.phase.snapshot()).toBe('loading');
  expect(lastSound().uri).toContain('token=new');
  await lastSound().settle();
  expect(playback.phase.snapshot()).toBe('ready');
});

test('when its link expires, a paused track keeps its position, and can still be downloaded', async () => {
  answerWithLinks('new', 'newer');
  const { playback } = await open(PRIVATE);
  await lastSound().settle();
  // `seek` does nothing before the first status, so this report is needed for the seek below.
  lastSound().report({ positionMs: 0 });
  const use = jest.fn(async (link: string) => {
    // Rejects the original link, which makes `withLink` request a new one and call this function a
    // second time.
    if (!link.includes('token=new')) throw new Error('expired');
    return link;
  });
  expect(await playback.withLink(use)).toContain('token=new');
  expect(use).toHaveBeenCalledTimes(2);

  await playback.seek(75_000);
  // The sound never reported 75 seconds. The new sound gets that position from the status that
  // `seek` has put on screen.
  await lastSound().break();
  expect(lastSound().options.start).toMatchObject({ positionMs: 75_000, isPlaying: false });
});

test.each([
  ['an expired link, playing', PRIVATE, true],
  ['an expired link, paused', PRIVATE, false],
  ['an expired token', 'https://a.test/protected', true],
])('after %s, playing continues at the same position', async (_, url, isPlaying) => {
  answerWithLinks('new');
  const { playback } = await open(url);
  await lastSound().settle();
  // The rate is set before the failure to show that the next sound is opened with it.
  await playback.changeRate(1.5);
  lastSound().report({ positionMs: 42_000, isPlaying });
  await lastSound().break();
  expect(sounds).toHaveLength(2);
  expect(sounds[0]?.unload).toHaveBeenCalledTimes(1);
  expect(lastSound().options).toMatchObject({ start: { positionMs: 42_000, isPlaying }, rate: 1.5 });

  // If a new link or token fails at once, its age isn't the cause, so it isn't renewed again.
  await lastSound().settle();
  await lastSound().break();
  expect(playback.phase.snapshot()).toBe('failed');
});

// These sounds fail before they have played. `remedyFor` suggests a newer token only for a file
// that has played, so the protected track isn't reloaded by itself either.
test.each([
  ['a public track', 'https://songs.test/a.mp3'],
  ['a protected track that was refused', 'https://a.test/protected'],
])('%s is only loaded again when the user retries', async (_, url) => {
  const { playback } = await open(url);
  await lastSound().settle(new Error('gone'));
  expect(playback.phase.snapshot()).toBe('failed');
  playback.retry();
  await lastSound().settle();
  expect(playback.phase.snapshot()).toBe('ready');
});

test('a finished track starts over, unless the user has moved to another position', async () => {
  const { playback } = await open('https://songs.test/a.mp3');
  await lastSound().settle();
  const sound = lastSound();
  sound.report({ positionMs: 90_000, hasFinished: true });
  await playback.togglePlaying();
  expect(sound.seekTo).toHaveBeenLastCalledWith(0);

  // The track ends a second time, but `seek` clears `hasFinished` in the shown status.
  // `togglePlaying` then only plays, and the last seek stays at 30 seconds instead of 0.
  sound.report({ positionMs: 90_000, hasFinished: true });
  await playback.seek(30_000);
  await playback.togglePlaying();
  expect(sound.seekTo).toHaveBeenLastCalledWith(30_000);
  expect(sound.play).toHaveBeenCalledTimes(2);
});

test('while the sound is seeking, the position doesn’t jump back', async () => {
  const { playback } = await open('https://songs.test/a.mp3');
  await lastSound().settle();
  lastSound().report({ positionMs: 1000, isPlaying: true });
  let arrive = () => {};
  // Keeps the seek unfinished until `arrive` is called, so that a report can come in between.
  lastSound().seekTo.mockReturnValue(new Promise<void>((resolve) => (arrive = resolve)));
  const seeking = playback.seek(60_000);
  // The old position, 1200, is replaced by the 60,000 on screen while a seek is pending. Once it
  // has finished, reports are shown as they come.
  lastSound().report({ positionMs: 1200, isPlaying: true });
  expect(playback.status.snapshot()?.positionMs).toBe(60_000);
  arrive();
  await seeking;
  lastSound().report({ positionMs: 60_200, isPlaying: true });
  expect(playback.status.snapshot()?.positionMs).toBe(60_200);
});

test('a seek that fails changes nothing', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const { playback } = await open('https://songs.test/a.mp3');
  await lastSound().settle();
  lastSound().report({ positionMs: 90_000, hasFinished: true });
  // No report follows the refusal, so the player has to restore the status from before the seek,
  // including `hasFinished`, which the seek had cleared.
  lastSound().seekTo.mockRejectedValue(new Error('refused'));
  await playback.seek(30_000);
  expect(playback.status.snapshot()).toMatchObject({ positionMs: 90_000, hasFinished: true });
});

test('only one track plays at a time, and a closed player ignores late events', async () => {
  const first = await open('https://songs.test/a.mp3');
  await lastSound().settle();
  lastSound().report({ isPlaying: true });
  const second = await open('https://songs.test/b.mp3');
  await lastSound().settle();
  // The report, not the command to play, makes a player claim the playback and pause the other
  // one.
  lastSound().report({ isPlaying: true });
  expect(sounds[0]?.pause).toHaveBeenCalledTimes(1);
  // This sound was told to pause, but still reports its old state.
  sounds[0]?.report({ isPlaying: true, positionMs: 200 });
  // The first player still shows its track as playing, since the fake pause reported nothing. The
  // late report is therefore no change from paused to playing, and claims nothing.
  expect(sounds[1]?.pause).not.toHaveBeenCalled();

  second.close();
  expect(sounds[1]?.unload).toHaveBeenCalledTimes(1);
  // After closing, the error must neither open another sound nor change the phase.
  await sounds[1]?.break();
  expect(second.playback.phase.snapshot()).toBe('ready');
  first.close();
});
