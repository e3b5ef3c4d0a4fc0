/*
 * Bengali wording for the marketplace: content types, scopes, sorting, search and empty states.
 * The title comes from the shared name table, while the search and several empty texts take a
 * label from the caller.
 */
import type { Translation } from '@/i18n/copy';
import { MARKETPLACE_NAMES } from '@/i18n/featureNames';
import type { getMarketplaceCopy } from '@/marketplace/marketplace.copy';

export default {
  title: MARKETPLACE_NAMES.bn,
  types: {
    recipes: 'রেসিপি',
    contexts: 'প্রসঙ্গ',
    artifacts: 'অ্যাসেট',
  },
  scopes: {
    mine: 'আমার',
    favorites: 'পছন্দের',
    enterprise: 'প্রতিষ্ঠান',
  },
  all: 'সব',
  // The label goes in without a case ending: "রেসিপি" gives "রেসিপি খুঁজুন…".
  search: (label) => `${label} খুঁজুন…`,
  clearSearch: 'খোঁজ মুছুন',
  sort: {
    popular: 'জনপ্রিয়',
    newest: 'সবচেয়ে নতুন',
    trending: 'ট্রেন্ডিং',
    rating: 'সর্বোচ্চ রেটিং',
  },
  enterpriseEmpty: 'আপনার প্রতিষ্ঠানের সঙ্গে এখনও কিছু শেয়ার করা হয়নি।',
  // The query comes first although it is the second parameter; the hyphen after the closing quote
  // lets the ending attach to whatever was typed.
  emptySearch: (label, query) => `“${query}”-এর সঙ্গে মেলে এমন ${label} নেই`,
  emptyType: (label) => `এখনও কোনো ${label} নেই`,
  emptyDescription: 'অ্যাডমিন প্রকাশ করলে মার্কেটপ্লেসের সর্বজনীন কনটেন্ট এখানে দেখা যাবে।',
  emptyFavorites: (label) => `এখনও কোনো পছন্দের ${label} নেই`,
  emptyFavoritesDescription: (label) => `আপনার পছন্দ করা ${label} এখানে দেখা যাবে।`,
  artifact: {
    retry: 'আবার চেষ্টা করুন',
    noPublic: 'এখনও কোনো সর্বজনীন অ্যাসেট নেই',
    noPublicDescription: 'অ্যাসেট হলো আপনার চ্যাটে তৈরি ইন্টারঅ্যাকটিভ HTML, React, SVG বা Mermaid সৃষ্টি।',
  },
} satisfies Translation<typeof getMarketplaceCopy>;
