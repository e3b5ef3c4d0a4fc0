import { createStore } from '@/services/createStore';
import type { Sound, SoundStatus } from '@/services/device/media/sound.types';
import type { ProtectedMediaAccess } from '@/services/links/links';
import { claimPlayback } from './nowPlaying';
import { createSoundLoading } from './soundLoading';

const START_POSITION = { positionMs: 0, isPlaying: false };

const startOver = async (sound: Sound) => {
  await sound.seekTo(0);
  await sound.play();
};

export type AudioPlayback = ReturnType<typeof createAudioPlayback>;

/** Plays one track. If its link or the user's token expires, playing continues at the same position. */
export function createAudioPlayback(requestSourceFor: ProtectedMediaAccess['requestSourceFor']) {
  const status = createStore<SoundStatus | null>(null);
  const rate = createStore(1);
  /** The last status from the sound itself. */
  let lastReport: SoundStatus | null = null;
  /** During a seek, the sound still reports its old position. */
  let pendingSeeks = 0;

  const loading = createSoundLoading(requestSourceFor, {
    rate: rate.snapshot,
    // The position on screen. If a seek makes the sound fail, that is the new position.
    position: () => status.snapshot() ?? START_POSITION,
    onStatus: handleStatus,
  });
  const { phase, command } = loading;

  function handleStatus(next: SoundStatus) {
    const shownStatus = status.snapshot();
    const isSeeking = pendingSeeks > 0 && shownStatus !== null;
    // Only a change from paused to playing stops the other players. Otherwise, a sound that one of them has just paused
    // would stop it with a late report.
    if (next.isPlaying && !shownStatus?.isPlaying) claimPlayback(loading.pause);
    lastReport = next;
    status.set(isSeeking ? { ...next, positionMs: shownStatus.positionMs, hasFinished: false } : next);
  }

  async function playOrFail(send: (sound: Sound) => Promise<void>, failure: string) {
    const outcome = await command(send);
    if (outcome !== 'done') loading.fail(failure, outcome.error);
  }

  return {
    phase,
    status,
    rate,
    open: loading.open,
    withLink: loading.withLink,

    togglePlaying: () =>
      playOrFail(async (sound) => {
        const { isPlaying = false, hasFinished = false } = status.snapshot() ?? {};
        if (isPlaying) await sound.pause();
        else if (hasFinished) await startOver(sound);
        else await sound.play();
      }, '[media] audio playback failed'),

    replay: () => playOrFail(startOver, '[media] audio replay failed'),

    async seek(positionMs: number) {
      const shownStatus = status.snapshot();
      if (!shownStatus || phase.snapshot() !== 'ready') return;
      const reportBefore = lastReport;
      pendingSeeks += 1;
      status.set({ ...shownStatus, positionMs, hasFinished: false });
      const outcome = await command((sound) => sound.seekTo(positionMs));
      pendingSeeks -= 1;
      if (outcome === 'done') return;
      console.error('[media] audio seek failed', outcome.error);
      // The sound is still at its old position. If it hasn't reported that itself, the status from before the seek is
      // shown again.
      if (pendingSeeks === 0 && status.snapshot())
        status.set(lastReport === reportBefore ? shownStatus : lastReport);
    },

    /** Resolves to false if the player refuses the speed. */
    async changeRate(next: number): Promise<boolean> {
      if (!Number.isFinite(next) || phase.snapshot() !== 'ready') return true;
      const outcome = await command((sound) => sound.setRate(next));
      if (outcome === 'done') rate.set(next);
      else console.error('[media] audio speed change failed', outcome.error);
      return outcome === 'done';
    },

    retry() {
      status.set(null);
      loading.startOver();
    },
  };
}
