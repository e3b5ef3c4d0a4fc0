/*
 * Holds the Russian texts of the marketplace, with functions that build search and empty-list
 * messages around a label for the kind of content. Those sentences use plural verbs and
 * adjectives, so they expect a plural nominative label such as the ones under types.
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceCopy } from '@/marketplace/marketplace.copy';

export default {
  title: 'Маркетплейс',
  types: { recipes: 'Рецепты', contexts: 'Контексты', artifacts: 'Материалы' },
  scopes: { mine: 'Мои', favorites: 'Избранное', enterprise: 'Организация' },
  all: 'Все',
  // The colon lets the label stay in the nominative; «Рецепты» gives «Поиск: Рецепты…».
  search: (label) => `Поиск: ${label}…`,
  clearSearch: 'Очистить поиск',
  sort: { popular: 'Популярные', newest: 'Новые', trending: 'В тренде', rating: 'С высоким рейтингом' },
  enterpriseEmpty: 'С вашей организацией пока ничем не поделились.',
  loading: 'Загрузка…',
  // The label falls mid-sentence, hence the lower-casing: «Рецепты» and «суп» give «По запросу
  // «суп» рецепты не найдены». The query is quoted as typed.
  emptySearch: (label, query) => `По запросу «${query}» ${label.toLowerCase()} не найдены`,
  // Here the label opens the sentence, so its capital letter is kept.
  emptyType: (label) => `${label} пока не добавлены`,
  emptyDescription: 'Публичные материалы Маркетплейса появятся здесь, когда их опубликует администратор.',
  emptyFavorites: (label) => `${label} пока не добавлены в избранное`,
  // toLowerCase affects the whole label, so an abbreviation inside it would lose its capitals too.
  emptyFavoritesDescription: (label) => `Здесь появятся ваши избранные ${label.toLowerCase()}.`,
  artifact: {
    retry: 'Повторить',
    noPublic: 'Публичных материалов пока нет',
    noPublicDescription:
      'Материалы — это интерактивные работы на HTML, React, SVG или Mermaid, созданные в ваших чатах.',
  },
} satisfies Translation<typeof getMarketplaceCopy>;
