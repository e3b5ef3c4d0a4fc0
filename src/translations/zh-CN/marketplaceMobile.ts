/*
 * Adds the Simplified Chinese filter labels of the mobile marketplace, and its load failure.
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceMobileCopy } from '@/marketplace/marketplaceMobile.copy';

export default {
  filters: '筛选',
  type: '类型',
  category: '类别',
  allTypes: '全部类型',
  prompts: '提示词',
  agents: '智能体',
  public: '公开',
  scope: '内容归属',
  loadFailed: '无法加载市场。',
} satisfies Translation<typeof getMarketplaceMobileCopy>;
