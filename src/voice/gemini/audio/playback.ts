import { base64ToBytes } from '@/services/base64';
import {
  type OpenPcmPlayer,
  PLAYER_SAMPLE_RATE,
  type PlayerOutput,
} from '@/services/device/liveAudio/pcmPlayer.types';
import type { Clock } from '@/voice/engine/clock';
import type { LiveSpokenProgress } from '@/voice/engine/liveVoice';

/**
 * Volume and extra gain for each kind of echo cancellation. The one in software (`swAEC`) fails if the speaker is loud.
 * A phone's call mode (`voiceChat`) is quiet.
 */
const LOUDNESS = {
  modernAEC: { volume: 1, makeUpDb: 0 },
  swAEC: { volume: 0.45, makeUpDb: 0 },
  voiceChat: { volume: 1, makeUpDb: 4 },
};

/** Each sample has two bytes. */
const BYTES_PER_MS = (2 * PLAYER_SAMPLE_RATE) / 1000;

type PlaybackOptions = {
  openPlayer: OpenPcmPlayer;
  clock: Pick<Clock, 'now'>;
  onLevel?: (level: number) => void;
  onUnsupported?: (error: unknown) => void;
};

export type GeminiAudioPlayback = ReturnType<typeof createGeminiAudioPlayback>;

/** A failing player must not end the call. */
export function tryTo(action: () => void) {
  try {
    action();
    return true;
  } catch {
    return false;
  }
}

/** The level 0 is -80 dB, 0.25 is -40 dB, and 1 is 0 dB. */
const toAmplitude = (value: number) =>
  10 ** ((80 * Math.sqrt(Math.min(1, Math.max(0, value || 0))) - 80) / 20);

export function createGeminiAudioPlayback({ openPlayer, clock, onLevel, onUnsupported }: PlaybackOptions) {
  let player: PlayerOutput | 'unopened' | 'closed' = 'unopened';
  let isMuted = false;
  /** Length of all speech since the queue was last empty. */
  let unbrokenMs = 0;
  /** When the queue will be empty. Null if it is. */
  let emptyAt: number | null = null;
  let lastDrainEndAt = 0;

  const withPlayer = (action: (output: PlayerOutput) => void) => {
    const output = player;
    return typeof output === 'object' && tryTo(() => action(output));
  };
  const loudnessOf = (output: PlayerOutput) => LOUDNESS[output.echoCancellation ?? 'voiceChat'];
  const applyVolume = () => withPlayer((output) => output.setVolume(isMuted ? 0 : loudnessOf(output).volume));

  function queuedMs() {
    if (emptyAt === null) return 0;
    const now = clock.now();
    // If the device's clock was set back, `emptyAt` is too late.
    if (emptyAt > now) return Math.min(emptyAt - now, unbrokenMs);
    emptyAt = null;
    lastDrainEndAt = now;
    return 0;
  }

  function init() {
    if (player !== 'unopened') return;
    try {
      player = openPlayer({ onLevel: onLevel && ((value) => onLevel(toAmplitude(value))) });
    } catch (error) {
      player = 'closed';
      return onUnsupported?.(error);
    }
    withPlayer((output) => output.setMakeUpGain(loudnessOf(output).makeUpDb));
    applyVolume();
  }

  function stopAll() {
    withPlayer((output) => output.stop());
    unbrokenMs = 0;
    emptyAt = null;
    lastDrainEndAt = clock.now();
  }

  return {
    init,
    stopAll,

    scheduleChunk(base64: string) {
      init();
      withPlayer((output) => {
        const bytes = base64ToBytes(base64);
        if (bytes.length === 0) return;
        output.play(bytes);
        const remainingMs = queuedMs();
        const durationMs = bytes.length / BYTES_PER_MS;
        unbrokenMs = (remainingMs > 0 ? unbrokenMs : 0) + durationMs;
        emptyAt = clock.now() + remainingMs + durationMs;
      });
    },

    /** Queued speech goes on playing, but silently. */
    setMuted(muted: boolean) {
      isMuted = muted;
      applyVolume();
    },

    getSpokenProgress(): LiveSpokenProgress {
      const remainingMs = queuedMs();
      return { playedMs: unbrokenMs - remainingMs, queuedMs: remainingMs };
    },

    isDraining: () => queuedMs() > 0,

    /** When the queue was last found empty, or was stopped. */
    getLastDrainEndAt() {
      queuedMs();
      return lastDrainEndAt;
    },

    cleanup() {
      stopAll();
      withPlayer((output) => output.close());
      player = 'closed';
    },
  };
}
