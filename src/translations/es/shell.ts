/*
 * Spanish text for the app shell: the offline notice, progress messages and the card that opens an
 * artifact in the browser.
 */
import type { MobileShellCopy } from '@/i18n/shell.copy';

export default {
  offline: 'No tienes conexión',
  openingMarketplace: 'Abriendo el Mercado…',
  finishingConnection: 'Terminando la conexión…',
  artifact: {
    title: 'Artefacto',
    openTitle: 'Abrir este artefacto',
    description: 'Se abre como página web en el navegador.',
    action: 'Abrir artefacto',
  },
} satisfies MobileShellCopy;
