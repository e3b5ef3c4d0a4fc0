/*
 * Gives the Arabic title, description and retry label for an app failure.
 */
import type { ErrorBoundaryCopy } from '@/shell/errorBoundary.copy';

export default {
  title: 'حدث خطأ ما',
  description: 'واجه التطبيق مشكلة. حاول مرة أخرى.',
  retry: 'إعادة المحاولة',
} satisfies ErrorBoundaryCopy;
