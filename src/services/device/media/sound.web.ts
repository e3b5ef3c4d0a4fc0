import { fetchSharedMedia, playIfAllowed } from './browserMedia';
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

  const report = () => {
    if (audio.readyState < HTMLMediaElement.HAVE_METADATA) return;
    onStatus({
      isPlaying: !audio.paused && !audio.ended,
      positionMs: audio.currentTime * 1000,
      durationMs: Number.isFinite(audio.duration) ? audio.duration * 1000 : 0,
      hasFinished: audio.ended,
    });
  };
  for (const change of CHANGES) audio.addEventListener(change, report, { signal });
  const timer = setInterval(() => audio.paused || report(), REPORT_EVERY_MS);

  const loaded = new Promise<void>((resolve, reject) => {
    let isLoaded = false;
    const finishLoading = () => {
      isLoaded = true;
      resolve();
    };
    const begin = () => {
      audio.currentTime = start.positionMs / 1000;
      report();
      finishLoading();
    };
    const fail = () => {
      const error = new Error(audio.error?.message || 'No sound');
      if (isLoaded) onError(error);
      else reject(error);
    };
    audio.addEventListener('loadedmetadata', begin, { signal });
    // If the device saves data, the browser loads nothing before `play`. Short files may also cause this event before
    // they are decoded, which can still fail.
    audio.addEventListener('suspend', finishLoading, { signal });
    audio.addEventListener('error', fail, { signal });
    const open = async () => {
      const address = await (fetched?.address ?? source.uri);
      if (signal.aborted) return;
      audio.src = address;
      if (!start.isPlaying) return;
      // Safari only plays sound if this is called soon after a press, so it can't wait for the sound to load.
      await playIfAllowed(audio);
      const wasRefused = audio.paused && audio.readyState === HTMLMediaElement.HAVE_NOTHING;
      // Shows the sound as stopped, so that the user can press again.
      if (wasRefused && !signal.aborted)
        onStatus({ isPlaying: false, positionMs: start.positionMs, durationMs: 0, hasFinished: true });
    };
    open().catch(reject);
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
