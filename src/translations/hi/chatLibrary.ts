/*
 * Hindi text for the chat library, the folder picker and the default contexts of a folder, grouped
 * by those three areas. Several functions take both a raw count and a ready-made display string:
 * the count is there to choose grammar, and the display string is what gets printed. An underscore
 * marks a count that Hindi does not need, but the parameter keeps its place so that shown remains
 * the second argument.
 */
import type { getChatLibraryCopy } from '@/chat/history/chatLibrary.copy';
import type { Translation } from '@/i18n/copy';

export default {
  library: {
    loadMore: 'और लोड करें',
    loadingMore: 'लोड हो रहा है…',
    searchChats: 'चैट खोजें…',
    searchFolder: 'इस फ़ोल्डर में खोजें…',
    clearSearch: 'खोज हटाएँ',
    // The search text is quoted exactly as passed, without trimming.
    noResults: (search) => `“${search}” के लिए कोई नतीजा नहीं मिला`,
    noChats: 'अभी कोई चैट नहीं है',
    startHint: 'नीचे नई बातचीत शुरू करें, वह यहाँ दिखेगी।',
    newChat: 'नई चैट',
    starred: 'तारांकित',
    // count picks the noun and shown is printed: (1, '1') gives "1 नतीजा", (1200, '1,200') gives
    // "1,200 नतीजे".
    results: (count, shown) => `${shown} ${count === 1 ? 'नतीजा' : 'नतीजे'}`,
    // संदर्भ does not change with number, so shown alone is enough.
    contextCount: (_count, shown) => `${shown} संदर्भ`,
    dateGroups: { today: 'आज', yesterday: 'कल', previous7Days: 'पिछले 7 दिन', older: 'इससे पहले' },
  },
  folderPicker: {
    moveTitle: 'फ़ोल्डर में ले जाएँ',
    noFolder: 'कोई फ़ोल्डर नहीं',
    // The postposition में follows the folder name, as Hindi grammar requires.
    currentlyIn: (name) => `अभी ${name} में है`,
    folders: 'फ़ोल्डर',
    folderCount: (_count, shown) => `${shown} फ़ोल्डर`,
    chats: (_count, shown) => `${shown} चैट`,
    noFolders: 'अभी कोई फ़ोल्डर नहीं है',
    namePlaceholder: 'कैंपेन के आइडिया',
    create: 'बनाएँ',
    failedCreate: 'फ़ोल्डर नहीं बन सका',
  },
  folderDefaults: {
    defaultContexts: 'डिफ़ॉल्ट संदर्भ',
    addContext: 'संदर्भ जोड़ें',
    failedLoad: 'फ़ोल्डर के डिफ़ॉल्ट संदर्भ लोड नहीं हो सके',
    failedSave: 'फ़ोल्डर के डिफ़ॉल्ट संदर्भ सेव नहीं हो सके',
    loadingContexts: 'संदर्भ लोड हो रहे हैं…',
    // The limit comes from the caller, so the sentence stays right if the number changes.
    limitReached: (limit) => `हर फ़ोल्डर में ज़्यादा से ज़्यादा ${limit} डिफ़ॉल्ट संदर्भ जोड़े जा सकते हैं।`,
    folderFallback: 'फ़ोल्डर',
  },
} satisfies Translation<typeof getChatLibraryCopy>;
