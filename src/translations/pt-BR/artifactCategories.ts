/*
 * Brazilian Portuguese labels for the categories of shared artifacts.
 */
import type { Translation } from '@/i18n/copy';
import type { getArtifactCategoryLabels } from '@/sharing/artifactCategories.copy';

/**
 * Keys such as data_viz and landing_pages are identifiers and keep their snake_case form; rename a
 * category by changing its value.
 */
export default {
  dashboards: 'Painéis',
  data_viz: 'Visualização de dados',
  tools: 'Ferramentas e utilitários',
  games: 'Jogos e diversão',
  diagrams: 'Diagramas',
  documents: 'Documentos',
  landing_pages: 'Páginas de destino',
  components: 'Componentes de interface',
  tutorials: 'Tutoriais',
  creative: 'Criatividade e arte',
  other: 'Outros',
} satisfies Translation<typeof getArtifactCategoryLabels>;
