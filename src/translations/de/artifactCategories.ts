/*
 * German labels for artifact categories such as dashboards, games and tutorials, kept as one flat
 * object that the compiler checks against the copy type it imports.
 */
import type { Translation } from '@/i18n/copy';
import type { getArtifactCategoryLabels } from '@/sharing/artifactCategories.copy';

/**
 * The keys are category ids and stay in English; a new wording belongs in the value.
 */
export default {
  dashboards: 'Dashboards',
  data_viz: 'Datenvisualisierung',
  tools: 'Tools und Hilfsprogramme',
  games: 'Spiele und Spaß',
  diagrams: 'Diagramme',
  documents: 'Dokumente',
  landing_pages: 'Landingpages',
  components: 'UI-Komponenten',
  tutorials: 'Anleitungen',
  creative: 'Kreatives und Kunst',
  other: 'Sonstiges',
} satisfies Translation<typeof getArtifactCategoryLabels>;
