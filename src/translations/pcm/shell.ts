/*
 * Pidgin text for the mobile shell's offline and connecting states, and for opening an artifact in
 * the browser.
 */
import type { MobileShellCopy } from '@/i18n/shell.copy';

export default {
  offline: 'You dey offline',
  openingMarketplace: 'Market dey open…',
  finishingConnection: 'We dey finish the connection…',
  artifact: {
    title: 'Artifact',
    openTitle: 'Make you open this artifact',
    description: 'E go open as web page for the browser.',
    action: 'Open artifact',
  },
} satisfies MobileShellCopy;
