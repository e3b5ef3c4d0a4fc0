import { lazySheet } from '@/ui/lazyPart';

export const ImageViewer = lazySheet(() => import('./ImageViewerWindow'), 'ImageViewerWindow');

/** Call this when an image is pressed, so that the viewer is ready when the finger is lifted. */
export const preloadImageViewer = ImageViewer.preload;
