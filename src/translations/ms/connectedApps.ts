import type { Translation } from '@/i18n/copy';
import type { getConnectedAppsCopy } from '@/marketplace/connectedApps.copy';

export default {
  connectApp: (name) => `Sambungkan ${name}`,
  disconnectApp: (name) => `Putuskan sambungan ${name}`,
  cancelConnection: (name) => `Berhenti menyambungkan ${name}`,
  disconnect: 'Putuskan',
  pending: 'Menunggu',
  refresh: 'Segar semula',
  marketplace: {
    title: 'Alat disambungkan',
    close: 'Tutup alat disambungkan',
    searchPlaceholder: 'Cari aplikasi',
    integrations: 'Kategori aplikasi',
    filters: { connected: 'Disambungkan', clear: 'Kosongkan carian' },
    categoryLabels: {
      all: 'Semua kategori',
      productivity: 'Produktiviti',
      communication: 'Komunikasi',
      'developer-tools': 'Alat pembangun',
      'project-management': 'Pengurusan projek',
      storage: 'Storan',
      crm: 'Perhubungan pelanggan',
      social: 'Media sosial',
      design: 'Reka bentuk',
      support: 'Sokongan pelanggan',
      finance: 'Kewangan',
    },
    results: (_count, formatted) => `${formatted} aplikasi`,
    failedToLoad: 'Tidak dapat memuatkan aplikasi.',
    noToolsFound: 'Tiada aplikasi ditemui',
    noResultsFor: (search) => `Tiada padanan untuk “${search}”.`,
    noToolsInCategory: 'Kategori ini belum ada aplikasi.',
  },
} satisfies Translation<typeof getConnectedAppsCopy>;
