/*
 * Switches the call between camera, screen and no video, and sends the frames to the model. Each
 * switch goes through `showVideo`, which releases the previous video, updates the state and
 * schedules the repair of the audio settings. `gemini.video` holds the frame times, timers and
 * stop function of the current video, and is replaced at each switch. Code that waits compares
 * this object to learn whether its video is still the current one.
 */
import { patch, stopAll } from '@/services/watchStores';
import type { LiveEngineState } from '@/voice/engine/liveVoice';
import { GEMINI_LIVE_VIDEO_SEND_MIN_INTERVAL_MS } from '@/voice/engine/voiceCatalogue';
import { type Gemini, isOpen, send, showError, warnSparingly } from './gemini';
import { videoFrame, videoStoppedNote } from './messages/clientMessages';
import { queueNote, withdrawNote } from './notes/notes';

/**
 * A third of the microphone's limit in `uplink.ts`, so on a slow connection, frames are dropped
 * before speech is.
 */
const MAX_BUFFERED_BYTES = 65_536;
/** The device changes its audio settings some time after a camera or a broadcast starts or ends. */
const REASSERT_AFTER_MS = [400, 1200];

export function sendVideoFrame(gemini: Gemini, data: string) {
  const { link, video, world } = gemini;
  const now = world.clock.now();
  if (!link?.socket || !isOpen(gemini) || !data) return;
  if (now - video.lastFrameAt < GEMINI_LIVE_VIDEO_SEND_MIN_INTERVAL_MS) return;
  const buffered = link.socket.bufferedAmount();
  if (buffered > MAX_BUFFERED_BYTES) {
    // `lastFrameAt` stays as it is, so the next frame may be tried at once instead of after the
    // full interval.
    video.dropped += 1;
    const warning =
      '[GeminiLive][Video] Frame dropped (backpressure): buffered=%dB > limit=%dB, totalDropped=%d';
    return warnSparingly(gemini, 'video', warning, buffered, MAX_BUFFERED_BYTES, video.dropped);
  }
  video.lastFrameAt = now;
  send(gemini, videoFrame(data));
}

/**
 * Cancels the previous timers first. If a second change follows after 300 ms, the settings are
 * reasserted 700 and 1500 ms after the first one.
 */
function restoreAudioSoon({ video, world }: Gemini) {
  video.stopAudioTimers?.();
  video.stopAudioTimers = stopAll(
    REASSERT_AFTER_MS.map((delay) => world.clock.after(delay, () => void world.callAudio.reassert())),
  );
}

/** `startScreenShare` sees by the new object that it has to stop. */
export function releaseVideo(gemini: Gemini) {
  const { stopBroadcast, stopAudioTimers } = gemini.video;
  // Replaced before the stop functions run, so whatever they set off already finds the new object.
  gemini.video = { lastFrameAt: 0, dropped: 0 };
  stopBroadcast?.();
  stopAudioTimers?.();
}

/**
 * Releasing has to come first: `restoreAudioSoon` puts its timers on the new `gemini.video`, and a
 * later release would cancel them.
 */
function showVideo(gemini: Gemini, videoMode: LiveEngineState['videoMode']) {
  releaseVideo(gemini);
  // Withdraws an unsent note that sharing has stopped.
  if (videoMode !== 'off') withdrawNote(gemini.call, 'view');
  patch(gemini.state, { videoMode });
  restoreAudioSoon(gemini);
}

/** The call's screen then opens the camera, and sends its frames. */
export const startCamera = (gemini: Gemini) => showVideo(gemini, 'camera');

export function stopVideo(gemini: Gemini) {
  // Read before `showVideo` sets it to 'off'. The note names the mode that ended, and a second
  // stop queues none.
  const { videoMode } = gemini.state.snapshot();
  showVideo(gemini, 'off');
  if (videoMode !== 'off') queueNote(gemini.call, 'silent', videoStoppedNote(videoMode), 'view');
}

export const flipCamera = ({ state }: Gemini) =>
  patch(state, { cameraFacing: state.snapshot().cameraFacing === 'back' ? 'front' : 'back' });

export async function startScreenShare(gemini: Gemini) {
  const { screenBroadcast, callAudio } = gemini.world;
  if (!screenBroadcast.isScreenBroadcastSupported) return showError(gemini, 'screenShareDevBuildRequired');
  showVideo(gemini, 'screen');

  const subscriptions = [
    screenBroadcast.addScreenFrameListener(({ base64 }) => sendVideoFrame(gemini, base64)),
    screenBroadcast.addBroadcastStateListener(({ active }) => {
      if (!active) return stopVideo(gemini);
      void callAudio.reassert();
      restoreAudioSoon(gemini);
    }),
  ];
  // Has to follow `showVideo`, which has just created this object.
  const { video } = gemini;
  // Set before the first wait, so that stopping during the permission request also removes the
  // listeners. They go before the broadcast is stopped, as its end would otherwise call
  // `stopVideo` again.
  video.stopBroadcast = () => {
    for (const subscription of subscriptions) subscription.remove();
    screenBroadcast.stopBroadcast().catch(() => {});
  };

  // A failed request doesn't end the sharing; the picker still opens.
  await screenBroadcast.requestNotificationPermission().catch(() => {});
  // Sharing has stopped meanwhile.
  if (gemini.video !== video) return;
  await screenBroadcast.presentBroadcastPicker().catch((error) => {
    console.warn('[GeminiLive][Screen] presentBroadcastPicker failed:', error);
    // By the time the picker fails, another video may be running, which must not be stopped.
    if (gemini.video === video) stopVideo(gemini);
  });
}
