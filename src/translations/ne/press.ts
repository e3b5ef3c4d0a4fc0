/*
 * Asks in Nepali for one more press before the browser opens a page or picks files.
 */
import type { Translation } from '@/i18n/copy';
import type { getPressCopy } from '@/i18n/press.copy';

export default {
  message: 'ब्राउजरका लागि अझै एक पटक थिच्नुहोस्।',
  page: { title: 'खोल्न तयार छ', button: 'खोल्नुहोस्' },
  files: { title: 'फाइलहरू छान्नुहोस्', button: 'छान्नुहोस्' },
} satisfies Translation<typeof getPressCopy>;
