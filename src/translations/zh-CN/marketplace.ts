/*
 * Words the marketplace in Simplified Chinese: its types, scopes, sort orders and empty states.
 * Several texts are built around a type label that the caller passes in.
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceCopy } from '@/marketplace/marketplace.copy';

export default {
  title: '市场',
  types: { recipes: '配方', contexts: '上下文', artifacts: '素材' },
  scopes: { mine: '我的', favorites: '收藏', enterprise: '企业' },
  all: '全部',
  search: (label) => `搜索${label}…`,
  clearSearch: '清除搜索',
  sort: { popular: '热门', newest: '最新', trending: '趋势', rating: '评分最高' },
  enterpriseEmpty: '还没有内容共享给你的企业。',
  loading: '正在加载…',
  // The query comes first in Chinese: ('配方', '早餐') gives "没有与“早餐”匹配的配方".
  emptySearch: (label, query) => `没有与“${query}”匹配的${label}`,
  emptyType: (label) => `暂无${label}`,
  emptyDescription: '管理员发布后，公开的市场内容会显示在这里。',
  // The label follows directly without a space, which suits Chinese labels.
  emptyFavorites: (label) => `暂无收藏的${label}`,
  emptyFavoritesDescription: (label) => `你收藏的${label}会显示在这里。`,
  artifact: {
    retry: '重试',
    noPublic: '暂无公开素材',
    noPublicDescription: '素材是对话中生成的交互式 HTML、React、SVG 或 Mermaid 作品。',
  },
} satisfies Translation<typeof getMarketplaceCopy>;
