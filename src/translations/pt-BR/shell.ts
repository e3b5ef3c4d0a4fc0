/*
 * Holds the Brazilian Portuguese shell messages under symbolic keys, with the artifact prompt's
 * title, description and action grouped in one nested object.
 */
import type { MobileShellCopy } from '@/i18n/shell.copy';

export default {
  offline: 'Você está sem conexão',
  openingMarketplace: 'Abrindo o Mercado…',
  finishingConnection: 'Concluindo a conexão…',
  artifact: {
    title: 'Artefato',
    openTitle: 'Abrir este artefato',
    description: 'Ele abre como uma página da web no navegador.',
    action: 'Abrir artefato',
  },
} satisfies MobileShellCopy;
