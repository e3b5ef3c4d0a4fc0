import { createStore } from '@/services/createStore';
import type { ProtectedMediaAccess } from '@/services/links/links';
import { canRenewLink, createLinkRenewal, type PlayedFile } from './linkRenewal';

export type VideoTrack = PlayedFile & { autoPlay: boolean };

type Place = { positionMs: number; isPlaying: boolean };

type VideoScreen = {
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
 * Decides which view plays the video, and from where: a failed load is tried again, an expired link or token is
 * renewed.
 */
export function createVideoLoading(
  first: VideoTrack,
  requestSourceFor: ProtectedMediaAccess['requestSourceFor'],
  shownPlace: () => Place | null,
) {
  const beginning = { positionMs: 0, isPlaying: first.autoPlay };
  const screen = createStore<VideoScreen>({ phase: 'loading', link: first.url, view: 0, start: beginning });
  const renewal = createLinkRenewal(requestSourceFor);

  let track = first;
  /** The caller's link as it was last taken up. A newer one waits for the next failure. */
  let seenUrl = first.url;
  let step: Step = { name: 'closed' };
  let attempts = NO_ATTEMPTS;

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
  const currentPlace = (): Place => (attempts.hasLoaded && shownPlace()) || beginning;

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

  return {
    screen,
    fail,
    begin: () => awaitLoad(),
    end: () => enter({ name: 'closed' }),

    /** A new link of the same video is taken up when the old one fails. */
    update(next: VideoTrack) {
      track = next;
    },

    noteLoaded() {
      attempts = { ...attempts, hasLoaded: true };
      enter({ name: 'ready' });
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
      if (canRenewLink(track)) recover(new Error('Manual video retry'));
    },
  };
}
