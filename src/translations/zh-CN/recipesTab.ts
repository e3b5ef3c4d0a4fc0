/*
 * Words the recipes tab in Simplified Chinese: search, filters, loading and empty states.
 */
import type { Translation } from '@/i18n/copy';
import type { getRecipesTabCopy } from '@/recipes/recipesTab.copy';

/**
 * Texts with a value are plain strings with named placeholders here, not functions. Keep
 * {{title}}, {{label}} and {{query}} as spelled: the query '早餐' gives "未找到与“早餐”相关的配方".
 */
export default {
  title: '你的可复用工作',
  subtitle: '启动已保存的工作流，或创建新的。',
  runAgain: '再次运行',
  open: '打开“{{title}}”',
  search: '搜索配方',
  closeSearch: '关闭配方搜索',
  searchPlaceholder: '搜索你的配方…',
  clearSearch: '清除搜索',
  createRecipe: '创建配方',
  recipeLibrary: '配方库',
  all: '全部',
  favorites: '收藏',
  filterBy: '按{{label}}筛选',
  loadMore: '加载更多',
  fetching: '正在获取配方…',
  failedToLoad: '加载配方失败。',
  favoriteUpdateFailed: '更新收藏状态失败',
  noRecipesForSearch: '未找到与“{{query}}”相关的配方',
  noRecipesCreated: '尚未创建配方',
  differentKeywords: '换个关键词，或清除搜索',
  createFirstRecipe: '创建你的第一个配方吧',
} satisfies Translation<typeof getRecipesTabCopy>;
