/*
 * Gives the Nepali title, explanation and retry label for an error in the app.
 */
import type { Translation } from '@/i18n/copy';
import type { getErrorBoundaryCopy } from '@/shell/errorBoundary.copy';

export default {
  title: 'केही गडबड भयो',
  description: 'एपमा समस्या आयो। कृपया फेरि प्रयास गर्नुहोस्।',
  retry: 'फेरि प्रयास',
} satisfies Translation<typeof getErrorBoundaryCopy>;
