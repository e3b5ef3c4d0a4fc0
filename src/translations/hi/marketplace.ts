/*
 * Provides the Hindi marketplace wording: content types, scopes, sort orders, search and empty
 * states. Several messages are functions because the type label or query falls inside the
 * sentence.
 */
import type { Translation } from '@/i18n/copy';
import { MARKETPLACE_NAMES } from '@/i18n/featureNames';
import type { getMarketplaceCopy } from '@/marketplace/marketplace.copy';

export default {
  title: MARKETPLACE_NAMES.hi,
  types: {
    recipes: 'रेसिपी',
    contexts: 'संदर्भ',
    artifacts: 'एसेट',
  },
  scopes: {
    mine: 'मेरी',
    favorites: 'पसंदीदा',
    enterprise: 'संगठन',
  },
  all: 'सभी',
  search: (label) => `${label} खोजें…`,
  clearSearch: 'खोज हटाएँ',
  sort: {
    popular: 'लोकप्रिय',
    newest: 'सबसे नए',
    trending: 'ट्रेंडिंग',
    rating: 'सबसे ऊँची रेटिंग',
  },
  enterpriseEmpty: 'आपके संगठन के साथ अभी कुछ शेयर नहीं किया गया है।',
  // The label comes first in Hindi: 'रेसिपी' and 'ईमेल' give "रेसिपी में “ईमेल” का कोई नतीजा
  // नहीं".
  emptySearch: (label, query) => `${label} में “${query}” का कोई नतीजा नहीं`,
  // The label is inserted unchanged, so it must read naturally after "कोई", as in "अभी कोई रेसिपी
  // नहीं".
  emptyType: (label) => `अभी कोई ${label} नहीं`,
  emptyDescription: 'एडमिन के प्रकाशित करने पर मार्केटप्लेस की सार्वजनिक सामग्री यहाँ दिखेगी।',
  emptyFavorites: (label) => `अभी कोई पसंदीदा ${label} नहीं`,
  emptyFavoritesDescription: (label) => `पसंदीदा ${label} आप यहाँ देख पाएँगे।`,
  artifact: {
    retry: 'फिर कोशिश करें',
    noPublic: 'अभी कोई सार्वजनिक एसेट नहीं',
    noPublicDescription: 'एसेट आपकी चैट में बनी इंटरैक्टिव HTML, React, SVG या Mermaid रचनाएँ हैं।',
  },
} satisfies Translation<typeof getMarketplaceCopy>;
