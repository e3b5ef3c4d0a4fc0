import { createStore } from '@/services/createStore';
import type { ProtectedMediaAccess } from '@/services/links/links';
import { canRenewLink, createLinkRenewal, type PlayedFile } from './linkRenewal';

export type VideoTrack = PlayedFile & { autoPlay: boolean };

type PlaybackPosition = { positionMs: number; isPlaying: boolean };

type VideoScreen = {
  phase: 'loading' | 'ready' | 'failed';
  link: string;
  /** The number of the video component. Each component plays only one link. */
  view: number;
  start: PlaybackPosition;
};

/** Each step is a new object, so a late response can tell whether its step has been replaced. */
type Step =
  | { name: 'ready' | 'failed' | 'closed' }
  | {
      name: 'loading' | 'waitingToRetry' | 'renewingLink' | 'renewingToken';
      /** Ends the step, unless something else does before. */
      timer: ReturnType<typeof setTimeout>;
    };

/** What has been tried since the video was opened or the user retried. */
type Attempts = { retries: number; hasLoaded: boolean };

const NO_ATTEMPTS: Attempts = { retries: 0, hasLoaded: false };

/** During these steps, errors are ignored. */
const RECOVERING: Step['name'][] = ['waitingToRetry', 'renewingLink', 'renewingToken'];

/** How long the video may take to load. In browsers and on Android, this starts again while the video is arriving. */
const LOAD_DEADLINE_MS = 12_000;
const MAX_RETRIES = 3;
const FIRST_RETRY_MS = 600;

/**
 * Decides which view plays the video, and from which position. The usual steps are loading → ready. After an error:
 * - waitingToRetry → loading: a video that has never loaded is tried again.
 * - renewingLink → loading: the link may have expired.
 * - renewingToken → ready: the user's token may have expired.
 * - failed: nothing is left to try.
 */
export function createVideoLoading(
  first: VideoTrack,
  requestSourceFor: ProtectedMediaAccess['requestSourceFor'],
  shownPosition: () => PlaybackPosition | null,
) {
  const startPosition = { positionMs: 0, isPlaying: first.autoPlay };
  const screen = createStore<VideoScreen>({
    phase: 'loading',
    link: first.url,
    view: 0,
    start: startPosition,
  });
  const renewal = createLinkRenewal(requestSourceFor);

  let track = first;
  /** The caller's URL that is in use. `track` may already have a newer one, and `screen` a renewed link. */
  let usedUrl = first.url;
  let step: Step = { name: 'closed' };
  let attempts = NO_ATTEMPTS;

  function enterStep(next: Step) {
    if ('timer' in step) clearTimeout(step.timer);
    step = next;
    if (next.name === 'closed') return;
    const phase = next.name === 'ready' || next.name === 'failed' ? next.name : 'loading';
    screen.set((current) => (current.phase === phase ? current : { ...current, phase }));
  }

  const fail = () => enterStep({ name: 'failed' });

  const awaitLoad = (name: 'loading' | 'renewingToken' = 'loading') =>
    enterStep({ name, timer: setTimeout(giveUpLoading, LOAD_DEADLINE_MS) });

  function showView(link: string, start = startPosition, name?: 'renewingToken') {
    screen.set(({ view }) => ({ phase: 'loading', link, view: view + 1, start }));
    awaitLoad(name);
  }

  /** Tries again only with the first view, or if the link can be renewed. */
  function giveUpLoading() {
    const isFirstView = screen.snapshot().view === 0;
    const hasOldLink = !renewal.hasRenewed() && canRenewLink(track);
    const isWorthTrying = !attempts.hasLoaded && (isFirstView || hasOldLink);
    if (!isWorthTrying || !recover(new Error('Video load timed out'))) fail();
  }

  const currentPosition = (): PlaybackPosition => (attempts.hasLoaded && shownPosition()) || startPosition;

  /** Returns false if nothing is left to try. */
  function recover(reason: Error): boolean {
    const { retries, hasLoaded } = attempts;
    const { link } = screen.snapshot();
    const remedy = renewal.remedyFor(track, link, hasLoaded);
    const hasNewerUrl = track.url !== usedUrl;
    if (hasNewerUrl) {
      usedUrl = track.url;
      showView(track.url);
    } else if (remedy === 'newLink') {
      void renewLink(reason);
    } else if (remedy === 'newestToken') {
      renewal.noteNewToken();
      showView(link, currentPosition(), 'renewingToken');
    } else if (!hasLoaded && retries < MAX_RETRIES) {
      attempts = { ...attempts, retries: retries + 1 };
      enterStep({
        name: 'waitingToRetry',
        timer: setTimeout(() => showView(link), FIRST_RETRY_MS * 2 ** retries),
      });
    } else return false;
    return true;
  }

  async function renewLink(reason: Error) {
    console.warn('[media] video playback failed; attempting URL refresh', reason);
    const position = currentPosition();
    const renewing: Step = { name: 'renewingLink', timer: setTimeout(fail, LOAD_DEADLINE_MS) };
    enterStep(renewing);
    const link = await renewal.renewLink(track, () => step === renewing);
    if (step !== renewing) return;
    if (link) showView(link, position);
    else fail();
  }

  return {
    screen,
    fail,
    open: () => awaitLoad(),
    close: () => enterStep({ name: 'closed' }),

    /** A new URL of the same video is only used once the old one fails. */
    update(next: VideoTrack) {
      track = next;
    },

    noteLoaded() {
      attempts = { ...attempts, hasLoaded: true };
      enterStep({ name: 'ready' });
    },
    /**
     * Restarts the deadline. On a slow connection, it may take long until the video can be shown, as browsers load some
     * videos completely first.
     */
    noteProgress() {
      if (step.name === 'loading' || step.name === 'renewingToken') awaitLoad(step.name);
    },
    noteError(error: Error) {
      if (RECOVERING.includes(step.name) || recover(error)) return;
      console.error('[media] video failed to load', error);
      fail();
    },

    retry() {
      attempts = NO_ATTEMPTS;
      renewal.startOver();
      showView(screen.snapshot().link);
      // The old link may have expired, so this also requests a new one.
      if (canRenewLink(track)) recover(new Error('Manual video retry'));
    },
  };
}
