import { lazySheet } from '@/ui/lazyPart';

export const ImageViewer = lazySheet(() => import('./ImageViewerWindow'), 'ImageViewerWindow');

/** So that the viewer is there when the finger leaves the image. */
export const preloadImageViewer = ImageViewer.preload;
