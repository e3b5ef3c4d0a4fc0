/*
 * Supplies Malay text for browsing, searching, filtering and creating recipes, including loading
 * and empty states.
 */
import type { Translation } from '@/i18n/copy';
import type { getRecipesTabCopy } from '@/recipes/recipesTab.copy';

/**
 * Variable wording here uses named tokens instead of functions. {{title}}, {{label}} and {{query}}
 * must keep their English names, since a translated name would no longer match the value supplied:
 * with the query "kopi", the text reads "Tiada resipi ditemui untuk “kopi”".
 */
export default {
  title: 'Kerja berulang anda',
  subtitle: 'Lancarkan aliran kerja tersimpan atau bentuk yang baharu.',
  runAgain: 'Jalankan lagi',
  open: 'Buka {{title}}',
  search: 'Cari resipi',
  closeSearch: 'Tutup carian resipi',
  searchPlaceholder: 'Cari resipi anda…',
  clearSearch: 'Kosongkan carian',
  createRecipe: 'Cipta resipi',
  recipeLibrary: 'Koleksi resipi',
  all: 'Semua',
  favorites: 'Kegemaran',
  filterBy: 'Tapis mengikut {{label}}',
  loadMore: 'Muatkan lagi',
  fetching: 'Mendapatkan resipi…',
  failedToLoad: 'Gagal memuatkan resipi.',
  favoriteUpdateFailed: 'Gagal mengemas kini status kegemaran',
  noRecipesForSearch: 'Tiada resipi ditemui untuk “{{query}}”',
  noRecipesCreated: 'Belum ada resipi dicipta',
  differentKeywords: 'Cuba kata kunci lain atau kosongkan carian',
  createFirstRecipe: 'Cipta resipi pertama anda untuk bermula',
} satisfies Translation<typeof getRecipesTabCopy>;
