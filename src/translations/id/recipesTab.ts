/*
 * Indonesian copy for the recipe list, covering search, filters, loading, failures and empty
 * results. Entries are all plain strings, so text with a variable part carries a named
 * double-brace marker instead of being a function.
 */
import type { Translation } from '@/i18n/copy';
import type { getRecipesTabCopy } from '@/recipes/recipesTab.copy';

/**
 * Keep `{{title}}`, `{{label}}` and `{{query}}` spelled exactly so, though they may move within
 * the sentence.
 */
export default {
  title: 'Pekerjaan rutin Anda',
  subtitle: 'Jalankan alur kerja tersimpan, atau buat yang baru.',
  runAgain: 'Jalankan lagi',
  open: 'Buka {{title}}',
  search: 'Cari resep',
  closeSearch: 'Tutup pencarian resep',
  searchPlaceholder: 'Cari resep Anda…',
  clearSearch: 'Hapus pencarian',
  createRecipe: 'Buat resep',
  recipeLibrary: 'Kumpulan resep',
  all: 'Semua',
  favorites: 'Favorit',
  filterBy: 'Filter menurut {{label}}',
  loadMore: 'Muat lagi',
  fetching: 'Mengambil resep…',
  failedToLoad: 'Gagal memuat resep.',
  favoriteUpdateFailed: 'Gagal memperbarui status favorit',
  noRecipesForSearch: 'Tidak ada resep untuk “{{query}}”',
  noRecipesCreated: 'Belum ada resep yang dibuat',
  differentKeywords: 'Coba kata kunci lain atau hapus pencarian',
  createFirstRecipe: 'Buat resep pertama Anda untuk memulai',
} satisfies Translation<typeof getRecipesTabCopy>;
