import { Suspense } from 'react';
import { lazyPart } from '@/ui/lazyPart';
import type { ImageViewerProps } from './ImageViewerWindow';

const ImageViewerWindow = lazyPart(() =>
  import('./ImageViewerWindow').then((module) => module.ImageViewerWindow),
);

/** So that the viewer is there when the finger leaves the image. */
export const preloadImageViewer = () => {
  void ImageViewerWindow.preload();
};

export const ImageViewer = (props: ImageViewerProps) => (
  <Suspense fallback={null}>
    <ImageViewerWindow {...props} />
  </Suspense>
);
