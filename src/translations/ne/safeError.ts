/*
 * Offers a general Nepali error message with a retry label, naming no cause.
 */
import type { Translation } from '@/i18n/copy';
import type { getSafeErrorCopy } from '@/i18n/safeError.copy';

export default {
  title: 'केही गडबड भयो',
  description: 'यो काम पूरा गर्न सकिएन। कृपया फेरि प्रयास गर्नुहोस्।',
  retry: 'फेरि प्रयास',
} satisfies Translation<typeof getSafeErrorCopy>;
