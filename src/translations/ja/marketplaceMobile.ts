/*
 * Holds the Japanese filter labels for the mobile marketplace, plus its load failure message.
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceMobileCopy } from '@/marketplace/marketplaceMobile.copy';

export default {
  filters: 'フィルタ',
  type: '種類',
  category: 'カテゴリ',
  allTypes: 'すべての種類',
  prompts: 'プロンプト',
  agents: 'エージェント',
  public: '公開',
  scope: 'コンテンツの所有者',
  loadFailed: 'マーケットプレイスを読み込めませんでした。',
} satisfies Translation<typeof getMarketplaceMobileCopy>;
