import type { Ref } from 'react';
import type { JpegOptions } from './jpeg.types';

/** Takes a photo without sound or flash. Resolves to a base64 JPEG, and leaves no file behind. */
export type CameraHandle = { capture: (options: JpegOptions) => Promise<string> };

/** Shows the camera's picture, filling the parent. The camera is on while this is mounted. */
export type CameraPreviewProps = {
  ref: Ref<CameraHandle>;
  facing: 'front' | 'back';
  onReady: () => void;
  onError: (message: string) => void;
};

/** Asks the user for permission unless they have already given it. Never throws. */
export type RequestCamera = () => Promise<boolean>;
