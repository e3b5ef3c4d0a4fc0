/*
 * Maps artifact category ids to Simplified Chinese labels. Ids such as data_viz and landing_pages
 * keep their underscores because they are keys, not display text.
 */
import type { Translation } from '@/i18n/copy';
import type { getArtifactCategoryLabels } from '@/sharing/artifactCategories.copy';

export default {
  dashboards: '仪表盘',
  data_viz: '数据可视化',
  tools: '实用工具',
  games: '游戏娱乐',
  diagrams: '图示',
  documents: '文档',
  landing_pages: '落地页',
  components: 'UI 组件',
  tutorials: '教程',
  creative: '创意与艺术',
  other: '其他',
} satisfies Translation<typeof getArtifactCategoryLabels>;
