/*
 * Holds the Urdu text for a recipe list with search, filters, paging, and empty and failed states.
 * Values are plain strings; tokens such as {{title}} are left in place for substitution later.
 */
import type { Translation } from '@/i18n/copy';
import type { getRecipesTabCopy } from '@/recipes/recipesTab.copy';

/**
 * Token names must survive translation exactly, though their position may move: open puts
 * {{title}} first because the Urdu verb comes last.
 */
export default {
  title: 'آپ کے بار بار کے کام',
  subtitle: 'محفوظ طریقۂ کار چلائیں یا نیا بنائیں۔',
  runAgain: 'دوبارہ چلائیں',
  open: '{{title}} کھولیں',
  search: 'ترکیبیں تلاش کریں',
  closeSearch: 'ترکیبوں کی تلاش بند کریں',
  searchPlaceholder: 'اپنی ترکیبیں تلاش کریں…',
  clearSearch: 'تلاش صاف کریں',
  createRecipe: 'ترکیب بنائیں',
  recipeLibrary: 'ترکیبوں کا مجموعہ',
  all: 'سب',
  favorites: 'پسندیدہ',
  filterBy: '{{label}} کے لحاظ سے فلٹر کریں',
  loadMore: 'مزید لوڈ کریں',
  fetching: 'ترکیبیں لائی جا رہی ہیں…',
  failedToLoad: 'ترکیبیں لوڈ نہیں ہو سکیں۔',
  favoriteUpdateFailed: 'پسندیدہ کی حیثیت اپ ڈیٹ نہیں ہو سکی',
  noRecipesForSearch: '”{{query}}“ کے لیے کوئی ترکیب نہیں ملی',
  noRecipesCreated: 'ابھی کوئی ترکیب نہیں بنی',
  differentKeywords: 'دوسرے الفاظ آزمائیں یا تلاش صاف کریں',
  createFirstRecipe: 'آغاز کے لیے اپنی پہلی ترکیب بنائیں',
} satisfies Translation<typeof getRecipesTabCopy>;
