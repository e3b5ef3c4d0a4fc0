import { createStore } from '@/services/createStore';
import { openSound } from '@/services/device/media/sound';
import type { Sound, SoundStatus } from '@/services/device/media/sound.types';
import type { ProtectedMediaAccess } from '@/services/links/links';
import { askForLink, canRenewLink, createLinkRenewal, type PlayedFile } from './linkRenewal';
import { beginPlaying, endPlaying } from './nowPlaying';

export type AudioTrack = PlayedFile & { autoPlay: boolean };

type Place = { positionMs: number; isPlaying: boolean };

const BEGINNING: Place = { positionMs: 0, isPlaying: false };

/** One attempt to load and play. What comes late for an ended one counts for nothing. */
type Cycle = { isAlive: boolean; hasRefreshed: boolean };

export type AudioPlayback = ReturnType<typeof createAudioPlayback>;

/** Plays one track, and goes on where it was when its link or the user's token has expired. */
export function createAudioPlayback(requestSourceFor: ProtectedMediaAccess['requestSourceFor']) {
  const phase = createStore<'loading' | 'ready' | 'failed'>('loading');
  const status = createStore<SoundStatus | null>(null);
  const rate = createStore(1);
  const renewal = createLinkRenewal(requestSourceFor);

  let track: AudioTrack = { url: '', autoPlay: false };
  let renewedLink: string | null = null;
  /** What the sound itself said last. */
  let reported: SoundStatus | null = null;
  /** Where the next load goes on; null to begin. */
  let resumeAt: Place | null = null;
  let cycle: Cycle = { isAlive: false, hasRefreshed: false };
  let sound: Sound | null = null;
  /** Until the sound has arrived there, it still tells of where it was. */
  let seeks = 0;

  const currentLink = () => renewedLink ?? track.url;
  const pause = () => {
    void sound?.pause().catch(() => {});
  };

  function endCycle() {
    cycle.isAlive = false;
    sound?.unload();
    sound = null;
    endPlaying(pause);
  }

  async function load() {
    endCycle();
    const own = { isAlive: true, hasRefreshed: false };
    cycle = own;
    phase.set('loading');
    const start = resumeAt ?? { positionMs: 0, isPlaying: track.autoPlay };
    resumeAt = null;

    try {
      const source = requestSourceFor(currentLink());
      if (!source) throw new Error('Sign in to play this file');
      sound = openSound(source, {
        start,
        rate: rate.snapshot(),
        onStatus: (next) => own.isAlive && takeStatus(next),
        // As shown: the user may have chosen a place that the sound can't reach any more.
        onError: (error) =>
          void recoverOrFail(own, '[media] audio playback failed', error, status.snapshot() ?? BEGINNING),
      });
      await sound.loaded;
      if (own.isAlive) phase.set('ready');
    } catch (error) {
      await recoverOrFail(own, '[media] audio load failed', error, null);
    }
  }

  function takeStatus(next: SoundStatus) {
    const shown = status.snapshot();
    const isOnItsWay = seeks > 0 && shown !== null;
    // What was under way when another player began isn't a beginning.
    if (next.isPlaying && !shown?.isPlaying) beginPlaying(pause);
    reported = next;
    status.set(isOnItsWay ? { ...next, positionMs: shown.positionMs, hasFinished: false } : next);
  }

  async function recoverOrFail(own: Cycle, failure: string, error: unknown, from: Place | null) {
    if (!own.isAlive || (await renew(own, from)) || !own.isAlive) return;
    console.error(failure, error);
    phase.set('failed');
  }

  /** Loads the track again with a fresh link or token. False when there is nothing to renew, or not yet again. */
  async function renew(own: Cycle, from: Place | null): Promise<boolean> {
    if (own.hasRefreshed) return true;
    const remedy = renewal.remedyFor(track, currentLink(), from !== null);
    if (!remedy) return false;

    own.hasRefreshed = true;
    phase.set('loading');
    if (remedy === 'newLink') {
      const link = await renewal.renewLink(track, () => own.isAlive);
      if (!link || !own.isAlive) return false;
      renewedLink = link;
    } else renewal.noteNewToken();
    resumeAt = from;
    void load();
    return true;
  }

  /** Nothing happens, and that is no failure, while no sound is loaded. */
  async function command(send: (sound: Sound) => Promise<void>): Promise<'done' | { error: unknown }> {
    try {
      if (sound && phase.snapshot() === 'ready') await send(sound);
      return 'done';
    } catch (error) {
      return { error };
    }
  }

  async function playOrFail(send: (sound: Sound) => Promise<void>, failure: string) {
    const outcome = await command(send);
    if (outcome === 'done') return;
    console.error(failure, outcome.error);
    phase.set('failed');
  }

  const startOver = async (playing: Sound) => {
    await playing.seekTo(0);
    await playing.play();
  };

  return {
    phase,
    status,
    rate,

    /** Does something with the track's link, and once more with a fresh one: it may have expired since it loaded. */
    async withLink<Result>(use: (link: string) => Promise<Result>): Promise<Result> {
      try {
        return await use(currentLink());
      } catch (error) {
        const file = track;
        const link = canRenewLink(file) ? await askForLink(file) : null;
        if (!link) throw error;
        if (file.url === track.url) renewedLink = link;
        return use(link);
      }
    },

    /** Loads the track, and returns how to let go of it. */
    open(next: AudioTrack) {
      if (next.url !== track.url) renewedLink = null;
      track = next;
      void load();
      return endCycle;
    },

    togglePlaying: () =>
      playOrFail(async (playing) => {
        const { isPlaying = false, hasFinished = false } = status.snapshot() ?? {};
        if (isPlaying) await playing.pause();
        else if (hasFinished) await startOver(playing);
        else await playing.play();
      }, '[media] audio playback failed'),

    replay: () => playOrFail(startOver, '[media] audio replay failed'),

    async seek(positionMs: number) {
      const shown = status.snapshot();
      if (!shown || phase.snapshot() !== 'ready') return;
      const before = reported;
      seeks += 1;
      status.set({ ...shown, positionMs, hasFinished: false });
      const outcome = await command((playing) => playing.seekTo(positionMs));
      seeks -= 1;
      if (outcome === 'done') return;
      console.error('[media] audio seek failed', outcome.error);
      if (seeks === 0 && status.snapshot()) status.set(reported === before ? shown : reported);
    },

    /** False when the player refuses. */
    async changeRate(next: number): Promise<boolean> {
      if (!Number.isFinite(next) || phase.snapshot() !== 'ready') return true;
      const outcome = await command((playing) => playing.setRate(next));
      if (outcome === 'done') rate.set(next);
      else console.error('[media] audio speed change failed', outcome.error);
      return outcome === 'done';
    },

    retry() {
      renewal.startOver();
      resumeAt = null;
      renewedLink = null;
      status.set(null);
      void load();
    },
  };
}
