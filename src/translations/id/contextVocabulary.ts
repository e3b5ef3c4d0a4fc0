/*
 * Supplies Indonesian names for the fixed codes used around contexts: categories, source types,
 * target kinds and repeat schedules.
 */
import type { getContextVocabulary } from '@/contexts/contextVocabulary.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The property names are codes and stay untranslated. Each schedule has a compact and a full form,
 * as “24h” gives “Harian” and “Setiap 24 jam”; such keys are quoted because an identifier cannot
 * start with a digit.
 */
export default {
  categories: {
    development: 'Pengembangan',
    marketing: 'Pemasaran',
    design: 'Desain',
    legal: 'Hukum',
    finance: 'Keuangan',
    education: 'Pendidikan',
    science: 'Sains',
    health: 'Kesehatan',
    business: 'Bisnis',
    writing: 'Penulisan',
    data: 'Data & analitik',
    other: 'Lainnya',
    general: 'Umum',
  },
  sourceTypes: { page: 'Halaman web', sitemap: 'Peta situs', webhook: 'Sumber push' },
  targetKinds: {
    folder: 'Folder',
    file: 'Berkas',
    repo: 'Repositori',
    database: 'Basis data',
    page: 'Halaman',
    team: 'Tim',
    channel: 'Saluran',
    label: 'Label',
    mailfolder: 'Folder',
  },
  schedules: {
    '1h': { short: 'Per jam', full: 'Setiap jam' },
    '6h': { short: 'Tiap 6 jam', full: 'Setiap 6 jam' },
    '24h': { short: 'Harian', full: 'Setiap 24 jam' },
    '7d': { short: 'Mingguan', full: 'Setiap 7 hari' },
  },
} satisfies Translation<typeof getContextVocabulary>;
