/*
 * Groups the Bengali text for the chat library, the folder picker and the default contexts of a
 * folder. Each nested object serves one of those areas, which is why similar words such as the one
 * for folder appear more than once.
 */
import type { getChatLibraryCopy } from '@/chat/history/chatLibrary.copy';
import type { Translation } from '@/i18n/copy';

export default {
  library: {
    loadMore: 'আরও লোড করুন',
    loadingMore: 'লোড হচ্ছে…',
    searchChats: 'চ্যাট খুঁজুন…',
    searchFolder: 'এই ফোল্ডারে খুঁজুন…',
    clearSearch: 'খোঁজ মুছুন',
    noResults: (search) => `“${search}”-এর কোনো ফলাফল নেই`,
    noChats: 'এখনও কোনো চ্যাট নেই',
    startHint: 'নিচে নতুন আলাপ শুরু করলে তা এখানে দেখা যাবে।',
    newChat: 'নতুন চ্যাট',
    starred: 'তারকাচিহ্নিত',
    // The raw count is ignored because the Bengali noun does not change with number. It still has
    // to be declared so that shown, the form meant for display, arrives as the second argument.
    results: (_count, shown) => `${shown}টি ফলাফল`,
    contextCount: (_count, shown) => `${shown}টি প্রসঙ্গ`,
    dateGroups: { today: 'আজ', yesterday: 'গতকাল', previous7Days: 'গত ৭ দিন', older: 'আরও আগের' },
  },
  folderPicker: {
    moveTitle: 'ফোল্ডারে নিয়ে যান',
    noFolder: 'কোনো ফোল্ডার নয়',
    // The name sits before the word for folder, which carries the case ending in its place.
    currentlyIn: (name) => `এখন ${name} ফোল্ডারে আছে`,
    folders: 'ফোল্ডার',
    folderCount: (_count, shown) => `${shown}টি ফোল্ডার`,
    chats: (_count, shown) => `${shown}টি চ্যাট`,
    noFolders: 'এখনও কোনো ফোল্ডার নেই',
    namePlaceholder: 'ক্যাম্পেইনের আইডিয়া',
    create: 'তৈরি করুন',
    failedCreate: 'ফোল্ডার তৈরি করা যায়নি',
  },
  folderDefaults: {
    defaultContexts: 'ডিফল্ট প্রসঙ্গ',
    addContext: 'প্রসঙ্গ যোগ করুন',
    failedLoad: 'ফোল্ডারের ডিফল্ট প্রসঙ্গ লোড করা যায়নি',
    failedSave: 'ফোল্ডারের ডিফল্ট প্রসঙ্গ সেভ করা যায়নি',
    loadingContexts: 'প্রসঙ্গ লোড হচ্ছে…',
    // The limit comes from the caller, so 5 reads "সর্বোচ্চ 5টি" without a number fixed here.
    limitReached: (limit) => `প্রতিটি ফোল্ডারে সর্বোচ্চ ${limit}টি ডিফল্ট প্রসঙ্গ যোগ করা যায়।`,
    folderFallback: 'ফোল্ডার',
  },
} satisfies Translation<typeof getChatLibraryCopy>;
