import type { CameraHandle } from '@/services/device/media/CameraPreview.types';
import { GEMINI_LIVE_VIDEO_FRAME_INTERVAL_MS } from '@/voice/engine/voiceCatalogue';

const FRAME = { width: 768, quality: 0.5 };

/** Sends a picture at once and then every second, but never two at the same time. The returned function stops this. */
export function sendCameraFrames(camera: CameraHandle, onFrame: (base64Jpeg: string) => void) {
  let state: 'idle' | 'capturing' | 'stopped' = 'idle';

  function capture() {
    if (state !== 'idle') return;
    state = 'capturing';
    camera
      .capture(FRAME)
      // Drops the picture if the user has turned the camera off meanwhile.
      .then((frame) => state === 'capturing' && frame && onFrame(frame))
      .catch(
        (error) => state === 'capturing' && console.warn('[GeminiLive][Camera] frame capture failed:', error),
      )
      .finally(() => {
        if (state === 'capturing') state = 'idle';
      });
  }

  capture();
  const timer = setInterval(capture, GEMINI_LIVE_VIDEO_FRAME_INTERVAL_MS);
  return () => {
    state = 'stopped';
    clearInterval(timer);
  };
}
