/*
 * Shows the camera in a video element, and takes photos by drawing its current frame on a canvas.
 * The effect opens a stream for each `facing` and closes it when that changes or the component
 * unmounts. `requestCamera` opens and closes a stream of its own, just to make the browser ask.
 */
import { useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import type { CameraPreviewProps, RequestCamera } from './CameraPreview.types';
import type { JpegOptions } from './jpeg.types';

const FACING_MODES = { front: 'user', back: 'environment' };

// Async, so that an insecure page, which has no `mediaDevices`, causes a rejection.
const openCamera = async (video: MediaTrackConstraints | true) =>
  navigator.mediaDevices.getUserMedia({ video });

function closeCamera(stream: MediaStream) {
  for (const track of stream.getTracks()) track.stop();
}

/**
 * Browsers ask for permission only when the camera is opened. If that fails for another reason, such as a missing
 * camera, `CameraPreview` reports it.
 */
export const requestCamera: RequestCamera = () =>
  openCamera(true).then(
    (stream) => {
      closeCamera(stream);
      return true;
    },
    (error) => error.name !== 'NotAllowedError',
  );

async function captureStill(video: HTMLVideoElement | null, { width, quality }: JpegOptions) {
  // The width is 0 until the video knows its size, and it is a divisor below.
  if (!video?.videoWidth) throw new Error('The camera gave no picture');
  const canvas = document.createElement('canvas');
  canvas.width = width ?? video.videoWidth;
  // Keeps the proportions: a width of 640 for a video of 1280 x 720 gives a height of 360.
  canvas.height = Math.round((canvas.width * video.videoHeight) / video.videoWidth);
  // Draws the frame itself, without the element's styles, so a photo from the front camera isn't
  // mirrored.
  canvas.getContext('2d')?.drawImage(video, 0, 0, canvas.width, canvas.height);
  // Removes the data URL's prefix up to the first comma, which leaves the base64 text.
  return canvas.toDataURL('image/jpeg', quality).replace(/^[^,]*,/, '');
}

export function CameraPreview({ ref, facing, onReady, onError }: CameraPreviewProps) {
  const video = useRef<HTMLVideoElement>(null);
  // Calls the latest `onError` without being a dependency of the effect, so a new callback doesn't
  // reopen the camera.
  const fail = useEffectEvent((error: unknown) => onError(String(error)));
  useImperativeHandle(ref, () => ({ capture: (options) => captureStill(video.current, options) }));

  useEffect(() => {
    let isCurrent = true;
    const opening = openCamera({ facingMode: FACING_MODES[facing] });
    opening.then(
      (stream) => {
        if (isCurrent && video.current) video.current.srcObject = stream;
      },
      (error) => isCurrent && fail(error),
    );
    return () => {
      isCurrent = false;
      // The camera may still be opening at this point. Going through the promise closes it in
      // either case.
      opening.then(closeCamera, () => {});
    };
  }, [facing]);

  return (
    <video
      ref={video}
      autoPlay
      muted
      playsInline
      onLoadedData={onReady}
      style={{
        width: '100%',
        height: '100%',
        objectFit: 'cover',
        scale: facing === 'front' ? '-1 1' : 'none',
      }}
    />
  );
}
