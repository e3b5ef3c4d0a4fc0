/*
 * French names for the artifact categories. The keys, including the underscored data_viz and
 * landing_pages, are identifiers and must not be translated; only the values are display text.
 */
import type { Translation } from '@/i18n/copy';
import type { getArtifactCategoryLabels } from '@/sharing/artifactCategories.copy';

export default {
  dashboards: 'Tableaux de bord',
  data_viz: 'Visualisation de données',
  tools: 'Outils et utilitaires',
  games: 'Jeux et loisirs',
  diagrams: 'Diagrammes',
  documents: 'Documents',
  landing_pages: 'Pages de destination',
  components: 'Composants d’interface',
  tutorials: 'Tutoriels',
  creative: 'Création et art',
  other: 'Autre',
} satisfies Translation<typeof getArtifactCategoryLabels>;
