/*
 * Bengali title, description and retry label for a general error message that gives no technical
 * detail.
 */
import type { Translation } from '@/i18n/copy';
import type { getSafeErrorCopy } from '@/i18n/safeError.copy';

export default {
  title: 'কিছু একটা সমস্যা হয়েছে',
  description: 'কাজটি সম্পূর্ণ করা যায়নি। অনুগ্রহ করে আবার চেষ্টা করুন।',
  retry: 'আবার চেষ্টা',
} satisfies Translation<typeof getSafeErrorCopy>;
