/*
 * Holds the Russian text for the recipes tab: its heading, search, filters, paging and load
 * states. Two kinds of empty list are kept apart, a search that found nothing and a user who has
 * created no recipes, and each has its own hint.
 */
import type { Translation } from '@/i18n/copy';
import type { getRecipesTabCopy } from '@/recipes/recipesTab.copy';

/**
 * Tokens such as {{title}}, {{label}} and {{query}} must survive translation letter for letter;
 * once filled with 'суп', noRecipesForSearch reads 'Рецепты по запросу «суп» не найдены'.
 */
export default {
  title: 'Ваши регулярные задачи',
  subtitle: 'Запустите сохранённый процесс или создайте новый.',
  runAgain: 'Запустить снова',
  open: 'Открыть «{{title}}»',
  search: 'Поиск рецептов',
  closeSearch: 'Закрыть поиск рецептов',
  searchPlaceholder: 'Поиск по вашим рецептам…',
  clearSearch: 'Очистить поиск',
  createRecipe: 'Создать рецепт',
  recipeLibrary: 'Библиотека рецептов',
  all: 'Все',
  favorites: 'Избранное',
  filterBy: 'Фильтр: {{label}}',
  loadMore: 'Загрузить ещё',
  fetching: 'Загрузка рецептов…',
  failedToLoad: 'Не удалось загрузить рецепты.',
  favoriteUpdateFailed: 'Не удалось обновить избранное',
  noRecipesForSearch: 'Рецепты по запросу «{{query}}» не найдены',
  noRecipesCreated: 'Созданных рецептов пока нет',
  differentKeywords: 'Попробуйте другие слова или очистите поиск',
  createFirstRecipe: 'Создайте первый рецепт, чтобы начать',
} satisfies Translation<typeof getRecipesTabCopy>;
