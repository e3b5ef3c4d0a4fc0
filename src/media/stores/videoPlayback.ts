import { createStore } from '@/services/createStore';
import type { VideoControls, VideoStatus } from '@/services/device/media/VideoView.types';
import type { ProtectedMediaAccess } from '@/services/links/links';
import { clampMediaAspect } from '../data/mediaFrame';
import { canRenewLink, createLinkRenewal, type PlayedFile } from './linkRenewal';
import { beginPlaying, endPlaying } from './nowPlaying';

export type VideoTrack = PlayedFile & { autoPlay: boolean };

type Place = { positionMs: number; isPlaying: boolean };

export type VideoScreen = {
  phase: 'loading' | 'ready' | 'failed';
  link: string;
  /** Each view plays one link from one place. Another number is another view. */
  view: number;
  start: Place;
};

/** Each step is another object, by which a late answer knows that it has been overtaken. */
type Step =
  | { name: 'ready' | 'failed' | 'closed' }
  | {
      name: 'loading' | 'waitingToRetry' | 'renewingLink' | 'renewingToken';
      /** Ends the step, unless something else does before. */
      timer: ReturnType<typeof setTimeout>;
    };

/** What has been tried since the video was opened, or since the user asked again. */
type Attempts = { retries: number; hasLoaded: boolean };

const NO_ATTEMPTS: Attempts = { retries: 0, hasLoaded: false };

/** The failed view may go on reporting errors during these. */
const RECOVERING: Step['name'][] = ['waitingToRetry', 'renewingLink', 'renewingToken'];

const LOAD_DEADLINE_MS = 12_000;
const MAX_RETRIES = 3;
const FIRST_RETRY_MS = 600;

/**
 * Keeps one video playable although its link expires: a failed load is tried again, an expired link or
 * token is renewed, and playback goes on where it was.
 */
export function createVideoPlayback(
  first: VideoTrack,
  requestSourceFor: ProtectedMediaAccess['requestSourceFor'],
) {
  const beginning = { positionMs: 0, isPlaying: first.autoPlay };
  const screen = createStore<VideoScreen>({ phase: 'loading', link: first.url, view: 0, start: beginning });
  const status = createStore<VideoStatus | null>(null);
  const aspect = createStore(16 / 9);
  const renewal = createLinkRenewal(requestSourceFor);

  let track = first;
  /** The caller's link as it was last taken up. A newer one waits for the next failure. */
  let seenUrl = first.url;
  let step: Step = { name: 'closed' };
  let attempts = NO_ATTEMPTS;
  let controls: VideoControls | null = null;

  function enter(next: Step) {
    if ('timer' in step) clearTimeout(step.timer);
    step = next;
    if (next.name === 'closed') return;
    const phase = next.name === 'ready' || next.name === 'failed' ? next.name : 'loading';
    screen.set((current) => (current.phase === phase ? current : { ...current, phase }));
  }

  const fail = () => enter({ name: 'failed' });

  const awaitLoad = (name: 'loading' | 'renewingToken' = 'loading') =>
    enter({ name, timer: setTimeout(giveUpLoading, LOAD_DEADLINE_MS) });

  function showView(link: string, start = beginning, name?: 'renewingToken') {
    screen.set(({ view }) => ({ phase: 'loading', link, view: view + 1, start }));
    awaitLoad(name);
  }

  /** A load that hangs gets another try only if it was the very first, or its link hasn't been renewed yet. */
  function giveUpLoading() {
    const isFirstView = screen.snapshot().view === 0;
    const hasOldLink = !renewal.hasTried() && canRenewLink(track);
    const isWorthTrying = !attempts.hasLoaded && (isFirstView || hasOldLink);
    if (!isWorthTrying || !recover(new Error('Video load timed out'))) fail();
  }

  /** Where playback is to go on after a renewal. */
  const currentPlace = (): Place => (attempts.hasLoaded && status.snapshot()) || beginning;

  /** Begins the first remedy that fits. False when nothing is left to try. */
  function recover(reason: Error): boolean {
    const { retries, hasLoaded } = attempts;
    const { link } = screen.snapshot();
    const remedy = renewal.remedyFor(track, link, hasLoaded);
    if (track.url !== seenUrl) {
      seenUrl = track.url;
      showView(track.url);
    } else if (remedy === 'newLink') {
      void renewLink(reason);
    } else if (remedy === 'newestToken') {
      renewal.noteNewToken();
      showView(link, currentPlace(), 'renewingToken');
    } else if (!hasLoaded && retries < MAX_RETRIES) {
      attempts = { ...attempts, retries: retries + 1 };
      enter({
        name: 'waitingToRetry',
        timer: setTimeout(() => showView(link), FIRST_RETRY_MS * 2 ** retries),
      });
    } else return false;
    return true;
  }

  async function renewLink(reason: Error) {
    console.warn('[media] video playback failed; attempting URL refresh', reason);
    const place = currentPlace();
    const renewing: Step = { name: 'renewingLink', timer: setTimeout(fail, LOAD_DEADLINE_MS) };
    enter(renewing);
    const link = await renewal.renewLink(track, () => step === renewing);
    if (step !== renewing) return;
    if (link) showView(link, place);
    else fail();
  }

  const pause = () => {
    void controls?.pause().catch(() => {});
  };

  async function command(send: (controls: VideoControls) => Promise<void>, failure: string) {
    try {
      if (controls) await send(controls);
    } catch (error) {
      console.error(failure, error);
      fail();
    }
  }

  return {
    screen,
    status,
    aspect,

    open() {
      awaitLoad();
      return () => {
        enter({ name: 'closed' });
        endPlaying(pause);
      };
    },

    /** A new link of the same video is taken up when the old one fails. */
    update(next: VideoTrack) {
      track = next;
    },

    /** Each view brings controls of its own, and begins with its sound on. */
    connect(next: VideoControls | null) {
      controls = next;
      if (status.snapshot()?.isMuted) void next?.setMuted(true).catch(() => {});
    },

    /** Reports of a view that has been replaced count for nothing. */
    reportStatus(view: number, next: VideoStatus) {
      if (view !== screen.snapshot().view) return;
      // What was under way when another player began isn't a beginning.
      if (next.isPlaying && !status.snapshot()?.isPlaying) beginPlaying(pause);
      status.set(next);
      attempts = { ...attempts, hasLoaded: true };
      enter({ name: 'ready' });
    },
    reportSize(view: number, width: number, height: number) {
      if (view === screen.snapshot().view) aspect.set(clampMediaAspect(width, height));
    },
    reportError(view: number, error: Error) {
      if (view !== screen.snapshot().view || RECOVERING.includes(step.name) || recover(error)) return;
      console.error('[media] video failed to load', error);
      fail();
    },

    togglePlaying: () =>
      command(
        (video) => (status.snapshot()?.isPlaying ? video.pause() : video.play()),
        '[media] video play or pause failed',
      ),
    toggleMuted: () =>
      command((video) => video.setMuted(!status.snapshot()?.isMuted), '[media] video mute toggle failed'),

    retry() {
      attempts = NO_ATTEMPTS;
      renewal.startOver();
      showView(screen.snapshot().link);
      if (canRenewLink(track)) recover(new Error('Manual video retry'));
    },
  };
}
