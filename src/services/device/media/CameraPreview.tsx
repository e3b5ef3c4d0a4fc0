/*
 * Shows the phone's camera, and takes photos through the handle that the parent gets in `ref`. A
 * photo passes through a temporary file, which is converted to base64 and then deleted.
 */
import { Camera, CameraView } from 'expo-camera';
import { useImperativeHandle, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { deleteFile } from '../files/localFiles';
import { ensurePermission } from '../screen/systemWindows';
import type { CameraPreviewProps, RequestCamera } from './CameraPreview.types';
import { toJpegBase64 } from './jpeg';

/**
 * An error while asking counts as a refusal, so the promise doesn't reject.
 */
export const requestCamera: RequestCamera = () =>
  ensurePermission(Camera.getCameraPermissionsAsync, Camera.requestCameraPermissionsAsync).catch(() => false);

export function CameraPreview({ ref, facing, onReady, onError }: CameraPreviewProps) {
  const camera = useRef<CameraView>(null);

  useImperativeHandle(ref, () => ({
    async capture(options) {
      // Don't skip the processing: it would be faster, but many phones would return the picture turned sideways.
      const photo = await camera.current?.takePictureAsync({ shutterSound: false, quality: options.quality });
      // Also reached if the camera view isn't mounted, because `camera.current` is null then.
      if (!photo) throw new Error('The camera gave no picture');
      // Deletes the file even if the conversion fails. A failed deletion is ignored, so that it
      // can't replace the result.
      return toJpegBase64(photo.uri, options).finally(() => deleteFile(photo.uri).catch(() => {}));
    },
  }));

  return (
    <CameraView
      ref={camera}
      facing={facing}
      flash="off"
      mute
      animateShutter={false}
      onCameraReady={onReady}
      onMountError={({ message }) => onError(message)}
      style={StyleSheet.absoluteFill}
    />
  );
}
