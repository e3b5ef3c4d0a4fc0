/*
 * Supplies the recipe tab's Japanese copy, including search, filters and empty states. Inserted
 * values use named tokens in plain strings, not functions.
 */
import type { Translation } from '@/i18n/copy';
import type { getRecipesTabCopy } from '@/recipes/recipesTab.copy';

/**
 * The names inside {{title}}, {{label}} and {{query}} must not be translated. A label of お気に入り
 * turns filterBy into お気に入りで絞り込む.
 */
export default {
  title: 'いつもの作業',
  subtitle: '保存したワークフローを実行するか、新しく作りましょう。',
  runAgain: 'もう一度実行',
  open: '{{title}}を開く',
  search: 'レシピを検索',
  closeSearch: 'レシピの検索を閉じる',
  searchPlaceholder: '自分のレシピを検索…',
  clearSearch: '検索をクリア',
  createRecipe: 'レシピを作成',
  recipeLibrary: 'レシピライブラリ',
  all: 'すべて',
  favorites: 'お気に入り',
  filterBy: '{{label}}で絞り込む',
  loadMore: 'さらに読み込む',
  fetching: 'レシピを取得中…',
  failedToLoad: 'レシピを読み込めませんでした。',
  favoriteUpdateFailed: 'お気に入りを更新できませんでした',
  noRecipesForSearch: '「{{query}}」に一致するレシピは見つかりません',
  noRecipesCreated: '作成したレシピはまだありません',
  differentKeywords: '別のキーワードを試すか、検索をクリアしてください',
  createFirstRecipe: '最初のレシピを作ってみましょう',
} satisfies Translation<typeof getRecipesTabCopy>;
