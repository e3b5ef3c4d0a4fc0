/*
 * Tests the video playback store without a real player: each test plays the part of the view and
 * reports status, progress and errors under a view number. The store answers by changing `screen`,
 * where a higher view number means that the video was loaded again. Timers are faked, so retries
 * and deadlines pass only when a test advances the clock, and answers to link requests are set
 * before the error that triggers them.
 */
import { answerWithLinks, PRIVATE, sourceFor } from '@/testing/testLinks';
import { createVideoPlayback } from './videoPlayback';

const PUBLIC = 'https://videos.test/swell.mp4';

/**
 * Opens a video and returns shortcuts for it. `load` and `break` read the view number at the
 * moment of the call, so they speak for the view now shown, even after a reload.
 */
function open(url: string, chatId: string | null = 'c1') {
  const playback = createVideoPlayback({ url, chatId, autoPlay: false }, sourceFor);
  const close = playback.open();
  const view = () => playback.screen.snapshot().view;
  return {
    playback,
    close,
    phase: () => playback.screen.snapshot().phase,
    view,
    // The part after `token=`, or the whole link if it has none.
    link: () => playback.screen.snapshot().link.split('token=').at(-1),
    load: (status = {}) =>
      playback.reportStatus(view(), {
        isPlaying: false,
        isMuted: false,
        positionMs: 0,
        durationMs: 5000,
        ...status,
      }),
    break: () => playback.reportError(view(), new Error('broken')),
  };
}

beforeEach(() => {
  jest.useFakeTimers();
  // Failures and renewals log to the console by design, so this keeps the output quiet.
  for (const method of ['warn', 'error'] as const) jest.spyOn(console, method).mockImplementation(() => {});
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

/**
 * The async variant also lets pending promises settle, so `wait(0)` is enough for a requested link
 * to arrive.
 */
const wait = (ms: number) => jest.advanceTimersByTimeAsync(ms);

// The delay is 600 × 2^retries. The fourth error finds all three retries used, so it fails at
// once.
test('a video that never loads is tried again after 0.6, 1.2 and 2.4 seconds, and then given up', async () => {
  const video = open(PUBLIC);
  for (const delay of [600, 1200, 2400]) {
    const view = video.view();
    video.break();
    expect(video.phase()).toBe('loading');
    await wait(delay - 1);
    expect(video.view()).toBe(view);
    await wait(1);
    expect(video.view()).toBe(view + 1);
  }
  video.break();
  expect(video.phase()).toBe('failed');
});

// 12,000 ms until the deadline plus 600 ms before the retry make 12,600. The second deadline ends
// it, because view 1 is no longer the first and this link can't be renewed.
test('a video that doesn’t respond is tried again once, after 12 seconds', async () => {
  const video = open(PUBLIC);
  await wait(12_600);
  expect(video.view()).toBe(1);
  await wait(12_000);
  expect(video.phase()).toBe('failed');
});

// Each report restarts the 12-second deadline, so 33 seconds pass in view 0. Once the reports
// stop, the usual 12,600 ms apply.
test('a video that is still arriving may take longer', async () => {
  const video = open(PUBLIC);
  for (let part = 0; part < 3; part++) {
    await wait(11_000);
    video.playback.reportProgress(video.view());
  }
  expect(video.view()).toBe(0);
  await wait(12_600);
  expect(video.view()).toBe(1);
});

// The new link only brings the phase back to loading; the first status report from its view makes
// it ready.
test('an expired link is renewed before the video first plays', async () => {
  answerWithLinks('new');
  const video = open(PRIVATE);
  video.break();
  await wait(0);
  expect(video.link()).toBe('new');
  expect(video.phase()).toBe('loading');
  video.load();
  expect(video.phase()).toBe('ready');
});

// Without a chat id nothing is requested, and the error leads to an ordinary retry after 600 ms.
// With one, an empty answer fails the video with no further retry.
test('only the chat’s owner gets a new link, and without one the video fails', async () => {
  const request = answerWithLinks(null);
  const foreign = open(PRIVATE, null);
  foreign.break();
  await wait(600);
  expect(request).not.toHaveBeenCalled();
  expect(foreign.view()).toBe(1);

  const own = open(PRIVATE);
  own.break();
  await wait(0);
  expect(own.phase()).toBe('failed');
});

test.each([true, false])(
  'after a renewal, the video continues at the same position, playing: %s',
  async (isPlaying) => {
    answerWithLinks('new');
    const video = open(PRIVATE);
    video.load({ positionMs: 3200, isPlaying });
    video.break();
    await wait(0);
    expect(video.playback.screen.snapshot().start).toMatchObject({ positionMs: 3200, isPlaying });

    // If a new link fails at once, its age isn't the cause, so it isn't renewed again.
    video.load({ positionMs: 3300, isPlaying });
    video.break();
    expect(video.phase()).toBe('failed');
  },
);

// This needs no request, so the next view is there as soon as the error has been reported.
test('a protected video is loaded again with the newest token, at the same position', async () => {
  const video = open('https://a.test/protected');
  video.load({ positionMs: 1000, isPlaying: true });
  video.break();
  expect(video.view()).toBe(1);
  expect(video.playback.screen.snapshot().start).toMatchObject({ positionMs: 1000, isPlaying: true });
});

// The status report during the renewal makes the video ready again, which replaces the renewal
// step, so its link is dropped on arrival. After closing, no timer is left to change the phase.
test('late results of an earlier step are ignored', async () => {
  answerWithLinks('late');
  const video = open(PRIVATE);
  video.load();
  video.break();
  video.load({ positionMs: 500 });
  await wait(0);
  expect(video.link()).toBe('old');
  expect(video.phase()).toBe('ready');

  video.playback.reportError(video.view() - 1, new Error('an old view'));
  expect(video.phase()).toBe('ready');

  video.close();
  await wait(60_000);
  expect(video.phase()).toBe('ready');
});

test('a new link from the caller is only used once the old one fails', () => {
  const video = open(PUBLIC);
  video.load({ isPlaying: true });
  video.playback.update({ url: `${PUBLIC}?2`, autoPlay: false });
  expect(video.playback.screen.snapshot().link).toBe(PUBLIC);
  video.break();
  expect(video.playback.screen.snapshot().link).toBe(`${PUBLIC}?2`);
});

// The first answer, null, fails the video. Retrying clears what was tried and shows the old link
// while the second request runs.
test('when the user retries, the link is renewed at once', async () => {
  answerWithLinks(null, 'new');
  const video = open(PRIVATE);
  video.break();
  await wait(0);
  video.playback.retry();
  await wait(0);
  expect(video.link()).toBe('new');
});

const controls = () => ({
  play: jest.fn(async () => {}),
  pause: jest.fn(async () => {}),
  leave: jest.fn(async () => {}),
  setMuted: jest.fn(async () => {}),
});

// The status of the old view stays in the store, and `connect` reads it to mute the new one.
test('a muted video stays muted in its next view', () => {
  const video = open('https://a.test/protected');
  video.load({ isMuted: true });
  video.break();
  const next = controls();
  video.playback.connect(next);
  expect(next.setMuted).toHaveBeenCalledWith(true);
});

// The second video's change to playing calls the first one's `pause`. Then toggling the second,
// which is playing, calls its rejecting `pause`, and that ends in the failed phase.
test('only one video plays at a time, and a player’s error is shown', async () => {
  const [first, second] = [open(PUBLIC), open(PUBLIC)];
  const [firstControls, secondControls] = [controls(), controls()];
  first.playback.connect(firstControls);
  second.playback.connect(secondControls);
  first.load({ isPlaying: true });
  second.load({ isPlaying: true });
  expect(firstControls.pause).toHaveBeenCalledTimes(1);
  expect(secondControls.pause).not.toHaveBeenCalled();

  secondControls.pause.mockRejectedValue(new Error('no'));
  await second.playback.togglePlaying();
  expect(second.phase()).toBe('failed');
});
