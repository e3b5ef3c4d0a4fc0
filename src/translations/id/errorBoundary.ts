/*
 * Gives the Indonesian title, explanation and retry label for an application error.
 */
import type { ErrorBoundaryCopy } from '@/shell/errorBoundary.copy';

export default {
  title: 'Terjadi kesalahan',
  description: 'Aplikasi mengalami masalah. Silakan coba lagi.',
  retry: 'Coba lagi',
} satisfies ErrorBoundaryCopy;
