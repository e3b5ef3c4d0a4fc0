/*
 * Japanese names for artifact categories. Keys such as `data_viz` and `landing_pages` are category
 * identifiers and stay untranslated.
 */
import type { Translation } from '@/i18n/copy';
import type { getArtifactCategoryLabels } from '@/sharing/artifactCategories.copy';

export default {
  dashboards: 'ダッシュボード',
  data_viz: 'データの可視化',
  tools: 'ツールとユーティリティ',
  games: 'ゲームと遊び',
  diagrams: '図',
  documents: 'ドキュメント',
  landing_pages: 'ランディングページ',
  components: 'UIコンポーネント',
  tutorials: 'チュートリアル',
  creative: '創作とアート',
  other: 'その他',
} satisfies Translation<typeof getArtifactCategoryLabels>;
