/*
 * Holds Malay text for app-wide notices, such as being offline, and for opening an artifact in the
 * browser.
 */
import type { MobileShellCopy } from '@/i18n/shell.copy';

export default {
  offline: 'Anda di luar talian',
  openingMarketplace: 'Membuka pasaran…',
  finishingConnection: 'Menyelesaikan sambungan…',
  artifact: {
    title: 'Artifak',
    openTitle: 'Buka artifak ini',
    description: 'Ia dibuka sebagai halaman web dalam pelayar.',
    action: 'Buka artifak',
  },
} satisfies MobileShellCopy;
