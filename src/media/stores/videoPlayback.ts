import { createStore } from '@/services/createStore';
import type { VideoControls, VideoStatus } from '@/services/device/media/VideoView.types';
import type { ProtectedMediaAccess } from '@/services/links/links';
import { getCurrentSession } from '@/services/session/session';
import { clampMediaAspect } from '../data/mediaFrame';
import { fetchResignedUrl, shouldAttemptResign, sourceRefreshDue, UNREFRESHED } from '../data/privateLinks';
import { beginPlaying, endPlaying } from './nowPlaying';

export type VideoTrack = { url: string; chatId?: string | null; autoPlay: boolean };

type Place = { positionMs: number; isPlaying: boolean };

export type VideoScreen = {
  phase: 'loading' | 'ready' | 'failed';
  link: string;
  /** Each view plays one link from one place. Another number is another view. */
  view: number;
  start: Place;
};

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

  let track = first;
  /** The caller's link as it was last taken up. A newer one waits for the next failure. */
  let seenUrl = first.url;
  let refresh = UNREFRESHED;
  let hasLoaded = false;
  let isRecovering = false;
  let retries = 0;
  let controls: VideoControls | null = null;
  let timer: ReturnType<typeof setTimeout> | undefined;
  /** What was begun under an older number has been overtaken, and does nothing more. */
  let generation = 0;

  const setPhase = (phase: VideoScreen['phase']) => screen.set((current) => ({ ...current, phase }));

  function schedule(delay: number, step: () => void) {
    clearTimeout(timer);
    const begun = generation;
    timer = setTimeout(() => {
      if (begun === generation) step();
    }, delay);
  }

  function overtake() {
    clearTimeout(timer);
    generation += 1;
  }

  function fail() {
    overtake();
    isRecovering = false;
    setPhase('failed');
  }

  function giveUpLoading() {
    generation += 1;
    isRecovering = false;
    const isWorthTrying =
      !hasLoaded && (screen.snapshot().view === 0 || (refresh.count === 0 && canRenewLink()));
    if (!isWorthTrying || !recover(new Error('Video load timed out'))) fail();
  }

  function showView(link: string, start = beginning) {
    screen.set(({ view }) => ({ phase: 'loading', link, view: view + 1, start }));
    schedule(LOAD_DEADLINE_MS, giveUpLoading);
  }

  const canRenewLink = () => Boolean(track.chatId) && shouldAttemptResign(track.url);

  /** Where playback is to go on after a renewal. */
  const currentPlace = (): Place => (hasLoaded && status.snapshot()) || beginning;

  /** False when nothing is left to try. */
  function recover(reason: Error): boolean {
    if (isRecovering) return true;
    if (track.url !== seenUrl) {
      seenUrl = track.url;
      overtake();
      showView(track.url);
      return true;
    }
    if (canRenewLink() && sourceRefreshDue(refresh)) {
      void renewLink(reason);
      return true;
    }
    const { link } = screen.snapshot();
    if (hasLoaded && requestSourceFor(link)?.headers && sourceRefreshDue(refresh)) {
      refresh = { count: refresh.count + 1, mintedAt: Date.now(), uri: null };
      isRecovering = true;
      overtake();
      // The new view asks with the newest token.
      showView(link, currentPlace());
      return true;
    }
    if (hasLoaded || retries === MAX_RETRIES) return false;

    const delay = FIRST_RETRY_MS * 2 ** retries;
    retries += 1;
    isRecovering = true;
    overtake();
    setPhase('loading');
    schedule(delay, () => {
      isRecovering = false;
      showView(link);
    });
    return true;
  }

  async function renewLink(reason: Error) {
    console.warn('[media] video playback failed; attempting URL refresh', reason);
    const { url, chatId } = track;
    const place = currentPlace();
    refresh = { ...refresh, count: refresh.count + 1 };
    isRecovering = true;
    overtake();
    const begun = generation;
    setPhase('loading');
    schedule(LOAD_DEADLINE_MS, fail);

    let link: string | null = null;
    try {
      const session = await getCurrentSession();
      if (begun !== generation) return;
      link = await fetchResignedUrl(chatId, url, session?.access_token);
    } catch (error) {
      if (begun === generation) console.error('[media] video URL refresh failed', error);
    }
    if (begun !== generation) return;
    if (!link) return fail();
    refresh = { ...refresh, mintedAt: Date.now(), uri: link };
    isRecovering = false;
    showView(link, place);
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
      schedule(LOAD_DEADLINE_MS, giveUpLoading);
      return () => {
        overtake();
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
      overtake();
      isRecovering = false;
      hasLoaded = true;
      if (screen.snapshot().phase !== 'ready') setPhase('ready');
    },
    reportSize(view: number, width: number, height: number) {
      if (view === screen.snapshot().view) aspect.set(clampMediaAspect(width, height));
    },
    reportError(view: number, error: Error) {
      if (view !== screen.snapshot().view || recover(error)) return;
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

    /** The user asks again: everything may be tried once more. */
    retry() {
      overtake();
      isRecovering = false;
      refresh = UNREFRESHED;
      retries = 0;
      hasLoaded = false;
      showView(screen.snapshot().link);
      if (canRenewLink()) recover(new Error('Manual video retry'));
    },
  };
}
