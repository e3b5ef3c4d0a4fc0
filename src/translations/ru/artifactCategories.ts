/*
 * Gives Russian display names for artifact categories. Keys such as data_viz and landing_pages are
 * identifiers and stay untranslated; only the values may be reworded.
 */
import type { Translation } from '@/i18n/copy';
import type { getArtifactCategoryLabels } from '@/sharing/artifactCategories.copy';

export default {
  dashboards: 'Информационные панели',
  data_viz: 'Визуализация данных',
  tools: 'Инструменты и утилиты',
  games: 'Игры и развлечения',
  diagrams: 'Схемы',
  documents: 'Документы',
  landing_pages: 'Целевые страницы',
  components: 'Компоненты интерфейса',
  tutorials: 'Руководства',
  creative: 'Творчество и искусство',
  other: 'Другое',
} satisfies Translation<typeof getArtifactCategoryLabels>;
