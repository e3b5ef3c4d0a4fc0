/*
 * Provides Arabic shell messages for offline, marketplace and connection states, plus the prompt
 * that opens an artifact in the browser.
 */
import type { MobileShellCopy } from '@/i18n/shell.copy';

export default {
  offline: 'أنت غير متصل',
  openingMarketplace: 'جارٍ فتح السوق…',
  finishingConnection: 'جارٍ إكمال الربط…',
  artifact: {
    title: 'عمل',
    openTitle: 'فتح هذا العمل',
    description: 'يُفتح كصفحة ويب في المتصفح.',
    action: 'فتح العمل',
  },
} satisfies MobileShellCopy;
