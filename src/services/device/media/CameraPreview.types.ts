import type { Ref } from 'react';
import type { JpegOptions } from './jpeg.types';

/** Takes a still without sound or flash, as base64 JPEG text. It leaves no file behind. */
export type CameraHandle = { capture: (options: JpegOptions) => Promise<string> };

/** The camera's picture, filling its parent. The camera runs for as long as this is drawn. */
export type CameraPreviewProps = {
  ref: Ref<CameraHandle>;
  facing: 'front' | 'back';
  onReady: () => void;
  onError: (message: string) => void;
};

/** Asks the user, unless they have allowed the camera already. Never fails. */
export type RequestCamera = () => Promise<boolean>;
