/*
 * German wording for the mobile shell: the offline and loading lines plus the prompt that opens an
 * artifact in the browser.
 */
import type { MobileShellCopy } from '@/i18n/shell.copy';

export default {
  offline: 'Du bist offline',
  openingMarketplace: 'Der Marktplatz wird geöffnet…',
  finishingConnection: 'Die Verbindung wird abgeschlossen…',
  artifact: {
    title: 'Artefakt',
    openTitle: 'Dieses Artefakt öffnen',
    description: 'Es öffnet sich als Webseite im Browser.',
    action: 'Artefakt öffnen',
  },
} satisfies MobileShellCopy;
