/*
 * Hindi title, explanation and retry label shown when the app hits an error.
 */
import type { Translation } from '@/i18n/copy';
import type { getErrorBoundaryCopy } from '@/shell/errorBoundary.copy';

export default {
  title: 'कुछ गड़बड़ हो गई',
  description: 'ऐप में एक दिक्कत आ गई। कृपया फिर कोशिश करें।',
  retry: 'फिर कोशिश करें',
} satisfies Translation<typeof getErrorBoundaryCopy>;
