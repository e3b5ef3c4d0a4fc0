/*
 * Provides the Bengali text for the recipes tab, from search and filters to loading, failure and
 * empty states.
 */
import type { Translation } from '@/i18n/copy';
import type { getRecipesTabCopy } from '@/recipes/recipesTab.copy';

/**
 * Names in double braces are placeholders inside plain strings, so they must keep their exact
 * spelling while the words around them may move. The suffix এর follows the quoted query after a
 * hyphen, which lets it attach to whatever was typed. Searching without a match and having no
 * recipes at all have separate messages, each with its own advice on what to do next.
 */
export default {
  title: 'আপনার বারবারের কাজ',
  subtitle: 'সেভ করা ওয়ার্কফ্লো চালান, অথবা নতুন একটি গড়ুন।',
  runAgain: 'আবার চালান',
  open: '{{title}} খুলুন',
  search: 'রেসিপি খুঁজুন',
  closeSearch: 'রেসিপি খোঁজা বন্ধ করুন',
  searchPlaceholder: 'আপনার রেসিপি খুঁজুন…',
  clearSearch: 'খোঁজ মুছুন',
  createRecipe: 'রেসিপি তৈরি করুন',
  recipeLibrary: 'রেসিপি লাইব্রেরি',
  all: 'সব',
  favorites: 'পছন্দের',
  filterBy: '{{label}} দিয়ে ফিল্টার করুন',
  loadMore: 'আরও লোড করুন',
  fetching: 'রেসিপি আনা হচ্ছে…',
  failedToLoad: 'রেসিপি লোড করা যায়নি।',
  favoriteUpdateFailed: 'পছন্দের তালিকা আপডেট করা যায়নি',
  noRecipesForSearch: '“{{query}}”-এর জন্য কোনো রেসিপি পাওয়া যায়নি',
  noRecipesCreated: 'এখনও কোনো রেসিপি তৈরি হয়নি',
  differentKeywords: 'অন্য শব্দে খুঁজুন বা খোঁজ মুছে দিন',
  createFirstRecipe: 'শুরু করতে আপনার প্রথম রেসিপি তৈরি করুন',
} satisfies Translation<typeof getRecipesTabCopy>;
