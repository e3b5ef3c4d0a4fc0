/*
 * Gives the Hindi title, description and retry label for a general failure, naming no cause.
 */
import type { Translation } from '@/i18n/copy';
import type { getSafeErrorCopy } from '@/i18n/safeError.copy';

export default {
  title: 'कुछ गड़बड़ हो गई',
  description: 'यह काम पूरा नहीं हो सका। कृपया फिर कोशिश करें।',
  retry: 'फिर कोशिश करें',
} satisfies Translation<typeof getSafeErrorCopy>;
