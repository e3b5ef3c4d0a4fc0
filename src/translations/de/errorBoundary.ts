/*
 * German title, explanation and retry label for the app's general error screen.
 */
import type { ErrorBoundaryCopy } from '@/shell/errorBoundary.copy';

export default {
  title: 'Etwas ist schiefgelaufen',
  description: 'In der App ist ein Problem aufgetreten. Bitte versuche es erneut.',
  retry: 'Erneut versuchen',
} satisfies ErrorBoundaryCopy;
