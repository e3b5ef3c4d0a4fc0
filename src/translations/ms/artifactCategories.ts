import type { Translation } from '@/i18n/copy';
import type { getArtifactCategoryLabels } from '@/sharing/artifactCategories.copy';

export default {
  dashboards: 'Papan pemuka',
  data_viz: 'Visualisasi data',
  tools: 'Alat & utiliti',
  games: 'Permainan & hiburan',
  diagrams: 'Rajah',
  documents: 'Dokumen',
  landing_pages: 'Halaman pendaratan',
  components: 'Komponen UI',
  tutorials: 'Tutorial',
  creative: 'Kreatif & seni',
  other: 'Lain-lain',
} satisfies Translation<typeof getArtifactCategoryLabels>;
