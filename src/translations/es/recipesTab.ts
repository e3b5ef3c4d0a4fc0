/*
 * Provides the Spanish texts for a recipe list: searching, filtering, loading, favourites and
 * empty states.
 */
import type { Translation } from '@/i18n/copy';
import type { getRecipesTabCopy } from '@/recipes/recipesTab.copy';

/**
 * Values that vary use named double-brace markers, {{title}}, {{label}} and {{query}}, rather than
 * functions. The names must stay in English, since they identify the value to insert: a title of
 * "Informe" turns "Abrir {{title}}" into "Abrir Informe".
 */
export default {
  title: 'Tu trabajo recurrente',
  subtitle: 'Inicia un flujo guardado o crea uno nuevo.',
  runAgain: 'Volver a ejecutar',
  open: 'Abrir {{title}}',
  search: 'Buscar recetas',
  closeSearch: 'Cerrar la búsqueda de recetas',
  searchPlaceholder: 'Buscar en tus recetas…',
  clearSearch: 'Borrar la búsqueda',
  createRecipe: 'Crear receta',
  recipeLibrary: 'Recetario',
  all: 'Todo',
  favorites: 'Favoritos',
  filterBy: 'Filtrar por {{label}}',
  loadMore: 'Cargar más',
  fetching: 'Cargando recetas…',
  failedToLoad: 'No se pudieron cargar las recetas.',
  favoriteUpdateFailed: 'No se pudieron actualizar los favoritos',
  noRecipesForSearch: 'No se encontraron recetas para “{{query}}”',
  noRecipesCreated: 'Aún no has creado recetas',
  differentKeywords: 'Prueba otras palabras o borra la búsqueda',
  createFirstRecipe: 'Crea tu primera receta para empezar',
} satisfies Translation<typeof getRecipesTabCopy>;
