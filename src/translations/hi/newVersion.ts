/*
 * Provides the Hindi prompt to reload the page for a new version, or postpone it.
 */
import type { Translation } from '@/i18n/copy';
import type { getNewVersionCopy } from '@/i18n/newVersion.copy';

export default {
  title: 'नया वर्शन आ गया है',
  description: 'आगे बढ़ने के लिए पेज फिर लोड करें।',
  reload: 'फिर लोड करें',
  later: 'अभी नहीं',
} satisfies Translation<typeof getNewVersionCopy>;
