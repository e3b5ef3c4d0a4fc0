/*
 * Spanish display names for artifact categories. The keys, such as data_viz and landing_pages, are
 * identifiers and stay untranslated.
 */
import type { Translation } from '@/i18n/copy';
import type { getArtifactCategoryLabels } from '@/sharing/artifactCategories.copy';

export default {
  dashboards: 'Paneles',
  data_viz: 'Visualización de datos',
  tools: 'Herramientas y utilidades',
  games: 'Juegos y ocio',
  diagrams: 'Diagramas',
  documents: 'Documentos',
  landing_pages: 'Páginas de destino',
  components: 'Componentes de interfaz',
  tutorials: 'Tutoriales',
  creative: 'Creatividad y arte',
  other: 'Otros',
} satisfies Translation<typeof getArtifactCategoryLabels>;
