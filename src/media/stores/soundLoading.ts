import { createStore } from '@/services/createStore';
import { openSound } from '@/services/device/media/sound';
import type { Sound, SoundStatus } from '@/services/device/media/sound.types';
import type { ProtectedMediaAccess } from '@/services/links/links';
import { canRenewLink, createLinkRenewal, type PlayedFile, requestNewLink } from './linkRenewal';
import { releasePlayback } from './nowPlaying';

type AudioTrack = PlayedFile & { autoPlay: boolean };

type PlaybackPosition = { positionMs: number; isPlaying: boolean };

/** An attempt to load the track. Its results are ignored once the next attempt has begun. */
type Attempt = { isCurrent: boolean; isRenewing: boolean };

type Player = {
  rate: () => number;
  /** Where to continue if the sound fails. */
  position: () => PlaybackPosition;
  onStatus: (status: SoundStatus) => void;
};

/** Loads one track. If its link or the user's token expires, loads it again at the same position. */
export function createSoundLoading(
  requestSourceFor: ProtectedMediaAccess['requestSourceFor'],
  player: Player,
) {
  const phase = createStore<'loading' | 'ready' | 'failed'>('loading');
  const renewal = createLinkRenewal(requestSourceFor);
  let track: AudioTrack = { url: '', autoPlay: false };
  let renewedLink: string | null = null;
  let attempt: Attempt = { isCurrent: false, isRenewing: false };
  let sound: Sound | null = null;

  const currentLink = () => renewedLink ?? track.url;
  const pause = () => {
    void sound?.pause().catch(() => {});
  };

  function unload() {
    attempt.isCurrent = false;
    sound?.unload();
    sound = null;
    releasePlayback(pause);
  }

  async function load(from: PlaybackPosition | null = null) {
    unload();
    const thisAttempt = { isCurrent: true, isRenewing: false };
    attempt = thisAttempt;
    phase.set('loading');

    try {
      const source = requestSourceFor(currentLink());
      if (!source) throw new Error('Sign in to play this file');
      sound = openSound(source, {
        start: from ?? { positionMs: 0, isPlaying: track.autoPlay },
        rate: player.rate(),
        onStatus: (next) => thisAttempt.isCurrent && player.onStatus(next),
        onError: (error) =>
          void recoverOrFail(thisAttempt, '[media] audio playback failed', error, player.position()),
      });
      await sound.loaded;
      if (thisAttempt.isCurrent) phase.set('ready');
    } catch (error) {
      await recoverOrFail(thisAttempt, '[media] audio load failed', error, null);
    }
  }

  async function recoverOrFail(
    thisAttempt: Attempt,
    failure: string,
    error: unknown,
    from: PlaybackPosition | null,
  ) {
    if (!thisAttempt.isCurrent) return;
    const isRenewed = await renew(thisAttempt, from);
    if (!isRenewed && thisAttempt.isCurrent) fail(failure, error);
  }

  function fail(failure: string, error: unknown) {
    console.error(failure, error);
    phase.set('failed');
  }

  /**
   * Loads the track with a new link or token, and continues at `from`, or from the start. Resolves to false if nothing
   * could be renewed.
   */
  async function renew(thisAttempt: Attempt, from: PlaybackPosition | null): Promise<boolean> {
    // An earlier error has already started the renewal.
    if (thisAttempt.isRenewing) return true;
    const hasPlayed = from !== null;
    const remedy = renewal.remedyFor(track, currentLink(), hasPlayed);
    if (!remedy) return false;

    thisAttempt.isRenewing = true;
    phase.set('loading');
    if (remedy === 'newLink') {
      const link = await renewal.renewLink(track, () => thisAttempt.isCurrent);
      if (!link || !thisAttempt.isCurrent) return false;
      renewedLink = link;
    } else renewal.noteNewToken();
    void load(from);
    return true;
  }

  return {
    phase,
    fail,
    pause,

    /** Loads the track. Returns a function that unloads it. */
    open(next: AudioTrack) {
      if (next.url !== track.url) renewedLink = null;
      track = next;
      void load();
      return unload;
    },

    startOver() {
      renewal.startOver();
      renewedLink = null;
      void load();
    },

    /** Calls `send` with the sound, if it is loaded. Resolves to the error if that fails. */
    async command(send: (sound: Sound) => Promise<void>): Promise<'done' | { error: unknown }> {
      try {
        if (sound && phase.snapshot() === 'ready') await send(sound);
        return 'done';
      } catch (error) {
        return { error };
      }
    },

    /** Runs `use` with the track's link, and after a failure with a new one. */
    async withLink<Result>(use: (link: string) => Promise<Result>): Promise<Result> {
      try {
        return await use(currentLink());
      } catch (error) {
        const file = track;
        const link = canRenewLink(file) ? await requestNewLink(file) : null;
        if (!link) throw error;
        if (file.url === track.url) renewedLink = link;
        return use(link);
      }
    },
  };
}
