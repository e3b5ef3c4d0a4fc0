import type { getContextVocabulary } from '@/contexts/contextVocabulary.copy';
import type { Translation } from '@/i18n/copy';

export default {
  categories: {
    development: 'Pembangunan',
    marketing: 'Pemasaran',
    design: 'Reka bentuk',
    legal: 'Undang-undang',
    finance: 'Kewangan',
    education: 'Pendidikan',
    science: 'Sains',
    health: 'Kesihatan',
    business: 'Perniagaan',
    writing: 'Penulisan',
    data: 'Data & analitik',
    other: 'Lain-lain',
    general: 'Umum',
  },
  sourceTypes: { page: 'Halaman web', sitemap: 'Peta laman', webhook: 'Sumber webhook' },
  targetKinds: {
    folder: 'Folder',
    file: 'Fail',
    repo: 'Repositori',
    database: 'Pangkalan data',
    page: 'Halaman',
    team: 'Pasukan',
    channel: 'Saluran',
    label: 'Label',
    mailfolder: 'Folder',
  },
  schedules: {
    '1h': { short: 'Setiap jam', full: 'Setiap jam' },
    '6h': { short: 'Setiap 6 j', full: 'Setiap 6 jam' },
    '24h': { short: 'Harian', full: 'Setiap 24 jam' },
    '7d': { short: 'Mingguan', full: 'Setiap 7 hari' },
  },
} satisfies Translation<typeof getContextVocabulary>;
