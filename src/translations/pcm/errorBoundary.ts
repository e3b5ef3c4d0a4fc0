/*
 * Nigerian Pidgin title, explanation and retry label for an app error screen.
 */
import type { ErrorBoundaryCopy } from '@/shell/errorBoundary.copy';

export default {
  title: 'Something no go well',
  description: 'The app get problem. Abeg try again.',
  retry: 'Try again',
} satisfies ErrorBoundaryCopy;
