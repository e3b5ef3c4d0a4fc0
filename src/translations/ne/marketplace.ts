/*
 * Holds Nepali copy for browsing a marketplace: item types, scopes, sorting, search and empty
 * states. The title comes from the shared MARKETPLACE_NAMES, and several messages are functions
 * that take a label for the kind of item.
 */
import type { Translation } from '@/i18n/copy';
import { MARKETPLACE_NAMES } from '@/i18n/featureNames';
import type { getMarketplaceCopy } from '@/marketplace/marketplace.copy';

export default {
  title: MARKETPLACE_NAMES.ne,
  types: {
    recipes: 'रेसिपी',
    contexts: 'सन्दर्भ',
    artifacts: 'एसेट',
  },
  scopes: {
    mine: 'मेरो',
    favorites: 'मनपर्ने',
    enterprise: 'संस्था',
  },
  all: 'सबै',
  // “रेसिपी” gives “रेसिपी खोज्नुहोस्…”; the label is inserted as is, so it should already be in
  // Nepali.
  search: (label) => `${label} खोज्नुहोस्…`,
  clearSearch: 'खोज हटाउनुहोस्',
  sort: {
    popular: 'लोकप्रिय',
    newest: 'सबैभन्दा नयाँ',
    trending: 'चर्चामा',
    rating: 'उच्चतम रेटिङ',
  },
  enterpriseEmpty: 'तपाईंको संस्थासँग अहिलेसम्म केही सेयर गरिएको छैन।',
  // The query comes first in the Nepali sentence although it is the second argument.
  emptySearch: (label, query) => `“${query}” सँग मिल्ने ${label} भेटिएन`,
  emptyType: (label) => `अहिलेसम्म ${label} छैन`,
  emptyDescription: 'एडमिनले प्रकाशित गरेपछि मार्केटप्लेसका सार्वजनिक सामग्री यहाँ देखिनेछन्।',
  emptyFavorites: (label) => `अहिलेसम्म मनपर्ने ${label} छैन`,
  emptyFavoritesDescription: (label) => `तपाईंले मन पराएका ${label} यहाँ देखिनेछन्।`,
  artifact: {
    retry: 'फेरि प्रयास गर्नुहोस्',
    noPublic: 'अहिलेसम्म सार्वजनिक एसेट छैन',
    noPublicDescription: 'एसेट भनेका तपाईंका च्याटमा बनेका अन्तरक्रियात्मक HTML, React, SVG वा Mermaid सिर्जना हुन्।',
  },
} satisfies Translation<typeof getMarketplaceCopy>;
