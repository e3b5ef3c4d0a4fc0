/*
 * French wording for the app shell: offline notice, progress messages and the card that opens an
 * artifact in the browser.
 */
import type { MobileShellCopy } from '@/i18n/shell.copy';

export default {
  offline: 'Vous êtes hors ligne',
  openingMarketplace: 'Ouverture de la Place de marché…',
  finishingConnection: 'Finalisation de la connexion…',
  artifact: {
    title: 'Artefact',
    openTitle: 'Ouvrir cet artefact',
    description: 'Il s’ouvre comme une page web dans le navigateur.',
    action: 'Ouvrir l’artefact',
  },
} satisfies MobileShellCopy;
