/*
 * Urdu text for the chat library, the folder picker and a folder's default contexts. Its count
 * functions take a count that chooses the grammatical form and a separate shown value that is
 * printed, so the displayed number can be formatted without disturbing the plural choice.
 */
import type { getChatLibraryCopy } from '@/chat/history/chatLibrary.copy';
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';

const plural = pluralIn('ur');

export default {
  library: {
    loadMore: 'مزید لوڈ کریں',
    loadingMore: 'لوڈ ہو رہا ہے…',
    searchChats: 'چیٹس تلاش کریں…',
    searchFolder: 'اس فولڈر میں تلاش کریں…',
    clearSearch: 'تلاش صاف کریں',
    noResults: (search) => `”${search}“ کا کوئی نتیجہ نہیں`,
    noChats: 'ابھی کوئی چیٹ نہیں',
    startHint: 'نیچے نئی گفتگو شروع کریں، وہ یہاں نظر آئے گی۔',
    newChat: 'نئی چیٹ',
    starred: 'ستارے والی',
    // With count 1200 and shown '1,200', the count selects the plural and the text reads '1,200
    // نتائج'.
    results: (count, shown) => plural(count, { one: `${shown} نتیجہ`, other: `${shown} نتائج` }),
    // 'سیاق' has one form here, so the count goes unused, but the parameter has to stay for shown
    // to remain the second argument.
    contextCount: (_count, shown) => `${shown} سیاق`,
    dateGroups: { today: 'آج', yesterday: 'گزشتہ کل', previous7Days: 'پچھلے 7 دن', older: 'پرانی' },
  },
  folderPicker: {
    moveTitle: 'فولڈر میں منتقل کریں',
    noFolder: 'کوئی فولڈر نہیں',
    currentlyIn: (name) => `فی الحال ${name} میں`,
    folders: 'فولڈرز',
    folderCount: (count, shown) => plural(count, { one: `${shown} فولڈر`, other: `${shown} فولڈرز` }),
    chats: (count, shown) => plural(count, { one: `${shown} چیٹ`, other: `${shown} چیٹس` }),
    noFolders: 'ابھی کوئی فولڈر نہیں',
    namePlaceholder: 'مہم کے خیالات',
    create: 'بنائیں',
    failedCreate: 'فولڈر نہیں بن سکا',
  },
  folderDefaults: {
    defaultContexts: 'طے شدہ سیاق',
    addContext: 'سیاق شامل کریں',
    failedLoad: 'فولڈر کی طے شدہ ترتیبات لوڈ نہیں ہو سکیں',
    failedSave: 'فولڈر کی طے شدہ ترتیبات محفوظ نہیں ہو سکیں',
    loadingContexts: 'سیاق لوڈ ہو رہے ہیں…',
    // The limit is passed in, so the sentence follows the caller's maximum; 5 prints 5.
    limitReached: (limit) => `آپ ہر فولڈر میں زیادہ سے زیادہ ${limit} طے شدہ سیاق شامل کر سکتے ہیں۔`,
    folderFallback: 'فولڈر',
  },
} satisfies Translation<typeof getChatLibraryCopy>;
