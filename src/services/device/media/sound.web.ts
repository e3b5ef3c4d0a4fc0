import { fetchSharedMedia, playIfAllowed, whenPlayable } from './browserMedia';
import { registerPlayer } from './playing';
import type { OpenSound } from './sound.types';

const REPORT_EVERY_MS = 200;
const CHANGES = ['play', 'pause', 'ended', 'seeked', 'durationchange'];

export const openSound: OpenSound = (source, { start, rate, onStatus, onError }) => {
  const audio = new Audio();
  audio.preload = 'metadata';
  // The browser resets `playbackRate` to this when it loads the sound.
  audio.defaultPlaybackRate = rate;
  // A player sends no headers, so a protected sound is fetched first.
  const fetched = source.headers ? fetchSharedMedia(source) : null;
  const unloading = new AbortController();
  const { signal } = unloading;
  const unregisterPlayer = registerPlayer(() => audio.pause());

  const readStatus = () => ({
    isPlaying: !audio.paused && !audio.ended,
    positionMs: audio.currentTime * 1000,
    durationMs: Number.isFinite(audio.duration) ? audio.duration * 1000 : 0,
    hasFinished: audio.ended,
  });
  let isPlayable = false;
  const report = () => isPlayable && onStatus(readStatus());
  for (const change of CHANGES) audio.addEventListener(change, report, { signal });
  const timer = setInterval(() => audio.paused || report(), REPORT_EVERY_MS);

  const loaded = new Promise<void>((resolve, reject) => {
    const begin = async () => {
      isPlayable = true;
      audio.currentTime = start.positionMs / 1000;
      report();
      if (!start.isPlaying) return;
      await playIfAllowed(audio);
      // Safari refuses if the address arrived more than ten seconds after the press. The user can then press again.
      if (audio.paused && !signal.aborted) onStatus({ ...readStatus(), hasFinished: true });
    };
    const fail = () => {
      const error = new Error(audio.error?.message || 'No sound');
      reject(error);
      // Errors before the sound has loaded only reject `loaded`.
      if (isPlayable) onError(error);
    };
    const stopWaiting = whenPlayable(audio, () => begin().then(resolve, reject));
    signal.addEventListener('abort', stopWaiting);
    audio.addEventListener('error', fail, { signal });
    Promise.resolve(fetched?.address ?? source.uri).then((address) => {
      if (!signal.aborted) audio.src = address;
    }, reject);
  });

  return {
    loaded,
    play: () => playIfAllowed(audio),
    pause: async () => audio.pause(),
    seekTo: async (ms) => {
      audio.currentTime = ms / 1000;
    },
    setRate: async (wanted) => {
      audio.playbackRate = wanted;
    },
    unload() {
      unloading.abort();
      unregisterPlayer();
      clearInterval(timer);
      audio.pause();
      // This also cancels the download.
      audio.removeAttribute('src');
      audio.load();
      fetched?.release();
    },
  };
};
