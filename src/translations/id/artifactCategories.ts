/*
 * Maps artifact category identifiers to Indonesian labels.
 */
import type { Translation } from '@/i18n/copy';
import type { getArtifactCategoryLabels } from '@/sharing/artifactCategories.copy';

/**
 * Keys such as data_viz and landing_pages are identifiers and stay as they are; only the labels
 * are translated.
 */
export default {
  dashboards: 'Dasbor',
  data_viz: 'Visualisasi data',
  tools: 'Alat & utilitas',
  games: 'Gim & hiburan',
  diagrams: 'Diagram',
  documents: 'Dokumen',
  landing_pages: 'Halaman arahan',
  components: 'Komponen UI',
  tutorials: 'Tutorial',
  creative: 'Kreasi & seni',
  other: 'Lainnya',
} satisfies Translation<typeof getArtifactCategoryLabels>;
