import { type AudioStatus, createAudioPlayer } from 'expo-audio';
import { onForegroundChange } from '../system/foreground';
import { activateForSound, releaseSound } from './audioSession';
import { registerPlayer } from './playing';
import type { OpenSound, SoundStatus } from './sound.types';

const REPORT_EVERY_MS = 200;

export const openSound: OpenSound = ({ uri, headers }, { start, rate, onStatus, onError }) => {
  const player = createAudioPlayer(
    { uri, headers },
    // Otherwise, the end of each sound would deactivate the audio session, which a call or a recording may be using.
    { updateInterval: REPORT_EVERY_MS, keepAudioSessionActive: true },
  );
  let shouldPlay = start.isPlaying;
  let hasLoaded = false;
  let isUnloaded = false;

  async function play() {
    shouldPlay = true;
    await activateForSound(player);
    // The sound may have been paused meanwhile.
    if (shouldPlay) player.play();
    else releaseSound(player);
  }
  function pause() {
    shouldPlay = false;
    player.pause();
    releaseSound(player);
  }

  /** The sound stays paused until the user resumes it. */
  const stopWatching = onForegroundChange((_isActive, state) => state === 'background' && pause());
  const unregisterPlayer = registerPlayer(pause);

  const loaded = new Promise<void>((resolve, reject) => {
    const begin = async () => {
      if (rate !== 1) player.setPlaybackRate(rate);
      if (start.positionMs) await player.seekTo(start.positionMs / 1000);
      if (shouldPlay && !isUnloaded) await play();
    };
    player.addListener('playbackStatusUpdate', (status) => {
      if (status.error) {
        const error = new Error(status.error);
        if (hasLoaded) onError(error);
        else reject(error);
      } else if (hasLoaded) {
        const newStatus = readStatus(status);
        // After a phone call, the package resumes the sound by itself, even if the user has left the app.
        if (newStatus.isPlaying && !shouldPlay) pause();
        if (newStatus.hasFinished) releaseSound(player);
        onStatus(newStatus);
      } else if (status.isLoaded) {
        hasLoaded = true;
        onStatus({ ...readStatus(status), positionMs: start.positionMs });
        begin().then(resolve, reject);
      }
    });
  });

  return {
    loaded,
    play,
    pause: async () => pause(),
    seekTo: (ms) => player.seekTo(ms / 1000),
    setRate: async (wanted) => player.setPlaybackRate(wanted, 'high'),
    unload() {
      if (isUnloaded) return;
      isUnloaded = true;
      stopWatching();
      unregisterPlayer();
      // `remove` doesn't stop the sound, which would go on until the player is garbage-collected.
      pause();
      player.remove();
      player.release();
    },
  };
};

const readStatus = ({ playing, currentTime, duration, didJustFinish }: AudioStatus): SoundStatus => ({
  isPlaying: playing,
  positionMs: currentTime * 1000,
  durationMs: duration * 1000,
  // The system reports `didJustFinish` only once.
  hasFinished: didJustFinish || (!playing && duration > 0 && currentTime >= duration),
});
