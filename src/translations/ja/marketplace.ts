/*
 * Supplies the marketplace's Japanese copy: type, scope and sort names, and the messages for empty
 * results. Several functions take a label and build a phrase around it, such as one of the
 * translated type names.
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceCopy } from '@/marketplace/marketplace.copy';

export default {
  title: 'マーケットプレイス',
  types: { recipes: 'レシピ', contexts: 'コンテキスト', artifacts: 'アセット' },
  scopes: { mine: '自分', favorites: 'お気に入り', enterprise: '組織' },
  all: 'すべて',
  // A label of レシピ produces レシピを検索….
  search: (label) => `${label}を検索…`,
  clearSearch: '検索をクリア',
  sort: { popular: '人気', newest: '新着', trending: '急上昇', rating: '高評価' },
  enterpriseEmpty: '組織に共有されたものはまだありません。',
  loading: '読み込み中…',
  // The query is printed before the label, the reverse of the parameter order, so swapped
  // arguments would still compile if both are strings.
  emptySearch: (label, query) => `「${query}」に一致する${label}はありません`,
  emptyType: (label) => `${label}はまだありません`,
  emptyDescription: '管理者が公開すると、マーケットプレイスの公開コンテンツがここに表示されます。',
  // The label is joined to the text directly because Japanese needs no article or plural ending.
  emptyFavorites: (label) => `お気に入りの${label}はまだありません`,
  emptyFavoritesDescription: (label) => `お気に入りに追加した${label}がここに表示されます。`,
  artifact: {
    retry: '再試行',
    noPublic: '公開アセットはまだありません',
    noPublicDescription:
      'アセットは、チャットで作られるインタラクティブなHTML、React、SVG、Mermaidの作品です。',
  },
} satisfies Translation<typeof getMarketplaceCopy>;
