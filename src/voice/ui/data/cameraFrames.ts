import type { CameraHandle } from '@/services/device/media/CameraPreview.types';
import { GEMINI_LIVE_VIDEO_FRAME_INTERVAL_MS } from '@/voice/engine/voiceCatalogue';

const FRAME = { width: 768, quality: 0.5 };

/** A still now and then one a second, never two at once, until the function that it returns is called. */
export function sendCameraFrames(camera: CameraHandle, onFrame: (base64Jpeg: string) => void) {
  let state: 'idle' | 'capturing' | 'stopped' = 'idle';

  function capture() {
    if (state !== 'idle') return;
    state = 'capturing';
    camera
      .capture(FRAME)
      // Nothing is seen of a user who has turned the camera off.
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
