/*
 * Supplies Indonesian wording for connecting and disconnecting apps and for the catalogue that
 * lists them, with its search, filters and categories. Messages that name an app, a search or a
 * total are functions; the rest are strings.
 */
import type { Translation } from '@/i18n/copy';
import type { getConnectedAppsCopy } from '@/marketplace/connectedApps.copy';

export default {
  connectApp: (name) => `Hubungkan ${name}`,
  disconnectApp: (name) => `Putuskan ${name}`,
  // Differs from disconnectApp in that it stops a connection still being made, rather than ending
  // an existing one.
  cancelConnection: (name) => `Berhenti menghubungkan ${name}`,
  disconnect: 'Putuskan',
  pending: 'Tertunda',
  refresh: 'Segarkan',
  marketplace: {
    title: 'Alat terhubung',
    close: 'Tutup alat terhubung',
    searchPlaceholder: 'Cari aplikasi',
    integrations: 'Kategori aplikasi',
    filters: { connected: 'Terhubung', clear: 'Hapus pencarian' },
    categoryLabels: {
      all: 'Semua kategori',
      productivity: 'Produktivitas',
      communication: 'Komunikasi',
      'developer-tools': 'Alat pengembang',
      'project-management': 'Manajemen proyek',
      storage: 'Penyimpanan',
      crm: 'Hubungan pelanggan',
      social: 'Media sosial',
      design: 'Desain',
      support: 'Dukungan pelanggan',
      finance: 'Keuangan',
    },
    // “Aplikasi” serves for one or many, so the raw count is unused and the formatted total is
    // printed as given: “1.200” reads “1.200 aplikasi”.
    results: (_count, formatted) => `${formatted} aplikasi`,
    failedToLoad: 'Gagal memuat aplikasi.',
    noToolsFound: 'Aplikasi tidak ditemukan',
    noResultsFor: (search) => `Tidak ada yang cocok dengan “${search}”.`,
    noToolsInCategory: 'Kategori ini belum punya aplikasi.',
  },
} satisfies Translation<typeof getConnectedAppsCopy>;
