import type { ErrorBoundaryCopy } from '@/shell/errorBoundary.copy';

export default {
  title: 'Berlaku masalah',
  description: 'Aplikasi mengalami masalah. Sila cuba lagi.',
  retry: 'Cuba lagi',
} satisfies ErrorBoundaryCopy;
