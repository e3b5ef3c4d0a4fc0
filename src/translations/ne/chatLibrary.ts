/*
 * Holds Nepali text for the chat library, the folder picker and a folder's default contexts,
 * grouped in that order. Functions place counts, names and search terms inside the sentence,
 * because Nepali word order puts them before the noun or postposition.
 */
import type { getChatLibraryCopy } from '@/chat/history/chatLibrary.copy';
import type { Translation } from '@/i18n/copy';

export default {
  library: {
    loadMore: 'थप लोड गर्नुहोस्',
    loadingMore: 'लोड हुँदै छ…',
    searchChats: 'च्याट खोज्नुहोस्…',
    searchFolder: 'यो फोल्डरमा खोज्नुहोस्…',
    clearSearch: 'खोज हटाउनुहोस्',
    // The search term is inserted as typed, inside curly quotes.
    noResults: (search) => `“${search}” का लागि कुनै नतिजा भेटिएन`,
    noChats: 'अहिलेसम्म कुनै च्याट छैन',
    startHint: 'तल नयाँ कुराकानी सुरु गर्नुहोस्, त्यो यहाँ देखिनेछ।',
    newChat: 'नयाँ च्याट',
    starred: 'तारा लगाइएका',
    // The raw count is ignored because the noun does not change with number; arguments 1200 and
    // "1,200" give "1,200 नतिजा".
    results: (_count, shown) => `${shown} नतिजा`,
    // Takes the count first only to match the expected signature.
    contextCount: (_count, shown) => `${shown} सन्दर्भ`,
    dateGroups: { today: 'आज', yesterday: 'हिजो', previous7Days: 'पछिल्ला 7 दिन', older: 'त्यसभन्दा अघि' },
  },
  folderPicker: {
    moveTitle: 'फोल्डरमा सार्नुहोस्',
    noFolder: 'कुनै फोल्डर होइन',
    // The name precedes the postposition मा, "in".
    currentlyIn: (name) => `अहिले ${name} मा छ`,
    folders: 'फोल्डरहरू',
    folderCount: (_count, shown) => `${shown} फोल्डर`,
    chats: (_count, shown) => `${shown} च्याट`,
    noFolders: 'अहिलेसम्म कुनै फोल्डर छैन',
    namePlaceholder: 'अभियानका विचार',
    create: 'बनाउनुहोस्',
    failedCreate: 'फोल्डर बनाउन सकिएन',
  },
  folderDefaults: {
    defaultContexts: 'डिफल्ट सन्दर्भ',
    addContext: 'सन्दर्भ थप्नुहोस्',
    failedLoad: 'फोल्डरका डिफल्ट सन्दर्भ लोड गर्न सकिएन',
    failedSave: 'फोल्डरका डिफल्ट सन्दर्भ सेभ गर्न सकिएन',
    loadingContexts: 'सन्दर्भहरू लोड हुँदै छन्…',
    // The limit is a parameter, so 5 yields "5 वटा" without editing the sentence.
    limitReached: (limit) => `एउटा फोल्डरमा बढीमा ${limit} वटा डिफल्ट सन्दर्भ थप्न सकिन्छ।`,
    folderFallback: 'फोल्डर',
  },
} satisfies Translation<typeof getChatLibraryCopy>;
