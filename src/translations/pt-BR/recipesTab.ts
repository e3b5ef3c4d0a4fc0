/*
 * Brazilian Portuguese copy for a recipe list with search, filters, favorites and empty states.
 */
import type { Translation } from '@/i18n/copy';
import type { getRecipesTabCopy } from '@/recipes/recipesTab.copy';

/**
 * Variable texts here are strings with named tokens, not functions: {{title}}, {{label}} and
 * {{query}} must stay in English and be replaced by the reader. With query set to 'bolo',
 * noRecipesForSearch ends in “bolo”.
 */
export default {
  title: 'Seu trabalho recorrente',
  subtitle: 'Inicie um fluxo salvo ou crie um novo.',
  runAgain: 'Executar de novo',
  open: 'Abrir {{title}}',
  search: 'Buscar receitas',
  closeSearch: 'Fechar a busca de receitas',
  searchPlaceholder: 'Buscar nas suas receitas…',
  clearSearch: 'Limpar a busca',
  createRecipe: 'Criar receita',
  recipeLibrary: 'Livro de receitas',
  all: 'Tudo',
  favorites: 'Favoritos',
  filterBy: 'Filtrar por {{label}}',
  loadMore: 'Carregar mais',
  fetching: 'Carregando receitas…',
  failedToLoad: 'Não foi possível carregar as receitas.',
  favoriteUpdateFailed: 'Não foi possível atualizar os favoritos',
  noRecipesForSearch: 'Nenhuma receita encontrada para “{{query}}”',
  noRecipesCreated: 'Você ainda não criou receitas',
  differentKeywords: 'Tente outras palavras ou limpe a busca',
  createFirstRecipe: 'Crie sua primeira receita para começar',
} satisfies Translation<typeof getRecipesTabCopy>;
