/*
 * Spanish text for the app's error screen, with its retry label.
 */
import type { ErrorBoundaryCopy } from '@/shell/errorBoundary.copy';

export default {
  title: 'Algo salió mal',
  description: 'La app ha tenido un problema. Inténtalo de nuevo.',
  retry: 'Reintentar',
} satisfies ErrorBoundaryCopy;
