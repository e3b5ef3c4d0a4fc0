/*
 * Bengali title, explanation and retry label shown when the app runs into a problem.
 */
import type { Translation } from '@/i18n/copy';
import type { getErrorBoundaryCopy } from '@/shell/errorBoundary.copy';

export default {
  title: 'কিছু একটা সমস্যা হয়েছে',
  description: 'অ্যাপে একটি সমস্যা দেখা দিয়েছে। অনুগ্রহ করে আবার চেষ্টা করুন।',
  retry: 'আবার চেষ্টা',
} satisfies Translation<typeof getErrorBoundaryCopy>;
