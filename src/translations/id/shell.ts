/*
 * Indonesian app-level messages: offline state, progress notices and the prompt for opening an
 * artifact in the browser.
 */
import type { MobileShellCopy } from '@/i18n/shell.copy';

export default {
  offline: 'Anda sedang luring',
  openingMarketplace: 'Membuka Pasar…',
  finishingConnection: 'Menyelesaikan koneksi…',
  artifact: {
    title: 'Artefak',
    openTitle: 'Buka artefak ini',
    description: 'Artefak dibuka sebagai halaman web di peramban.',
    action: 'Buka artefak',
  },
} satisfies MobileShellCopy;
