/*
 * Supplies Nepali text for connecting apps and browsing them by category. Top-level entries cover
 * the connection itself, while the marketplace group covers search, filters and results. Category
 * keys are identifiers, so the hyphenated ones are quoted and stay in English.
 */
import type { Translation } from '@/i18n/copy';
import type { getConnectedAppsCopy } from '@/marketplace/connectedApps.copy';

export default {
  // The app name comes first because the verb ends the phrase.
  connectApp: (name) => `${name} जोड्नुहोस्`,
  // The postposition को follows the name after a space.
  disconnectApp: (name) => `${name} को जडान हटाउनुहोस्`,
  // Asks to stop connecting, unlike removing an existing connection.
  cancelConnection: (name) => `${name} जोड्न रोक्नुहोस्`,
  closePage: 'कनेक्ट भयो? Marrowtide मा फर्कन यो पेज बन्द गर्नुहोस्।',
  disconnect: 'जडान हटाउनुहोस्',
  pending: 'बाँकी',
  refresh: 'रिफ्रेस गर्नुहोस्',
  marketplace: {
    title: 'जोडिएका टुल',
    close: 'जोडिएका टुल बन्द गर्नुहोस्',
    searchPlaceholder: 'एप खोज्नुहोस्',
    integrations: 'एपका श्रेणी',
    filters: {
      connected: 'जोडिएको',
      clear: 'खोज हटाउनुहोस्',
    },
    categoryLabels: {
      all: 'सबै श्रेणी',
      productivity: 'उत्पादकत्व',
      communication: 'सञ्चार',
      'developer-tools': 'डेभलपर टुल',
      'project-management': 'प्रोजेक्ट व्यवस्थापन',
      storage: 'भण्डारण',
      crm: 'ग्राहक सम्बन्ध',
      social: 'सामाजिक सञ्जाल',
      design: 'डिजाइन',
      support: 'ग्राहक सहायता',
      finance: 'वित्त',
    },
    // Only the formatted number is printed.
    results: (_count, formatted) => `${formatted} एप`,
    failedToLoad: 'एप लोड गर्न सकिएन।',
    noToolsFound: 'कुनै एप भेटिएन',
    // Quotes mark where the search text begins and ends.
    noResultsFor: (search) => `“${search}” सँग मिल्ने केही भेटिएन।`,
    noToolsInCategory: 'यो श्रेणीमा अहिलेसम्म कुनै एप छैन।',
  },
} satisfies Translation<typeof getConnectedAppsCopy>;
