/*
 * Fixed French title, explanation and retry label for the error screen, checked directly against
 * ErrorBoundaryCopy.
 */
import type { ErrorBoundaryCopy } from '@/shell/errorBoundary.copy';

export default {
  title: 'Un problème est survenu',
  description: 'L’appli a rencontré un problème. Veuillez réessayer.',
  retry: 'Réessayer',
} satisfies ErrorBoundaryCopy;
