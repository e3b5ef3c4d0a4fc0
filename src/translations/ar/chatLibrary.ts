/*
 * Holds the Arabic texts of the chat library in three parts: the list with its search, the choice
 * of a folder, and a folder's default contexts. Where a function takes `count` and `shown`, the
 * number picks the plural form and `shown` is what gets printed.
 */
import type { getChatLibraryCopy } from '@/chat/history/chatLibrary.copy';
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';

const plural = pluralIn('ar');

export default {
  library: {
    loadMore: 'تحميل المزيد',
    loadingMore: 'جارٍ التحميل…',
    searchChats: 'ابحث في الدردشات…',
    searchFolder: 'ابحث في هذا المجلد…',
    clearSearch: 'مسح البحث',
    noResults: (search) => `لا نتائج عن «${search}»`,
    noChats: 'لا توجد دردشات بعد',
    startHint: 'ابدأ محادثة جديدة أدناه لتظهر هنا.',
    newChat: 'دردشة جديدة',
    starred: 'المميزة بنجمة',
    // “نتيجة” is spelled alike after 11 and after 100, so no `many` form is listed.
    results: (count, shown) =>
      plural(count, { one: `نتيجة واحدة`, two: `نتيجتان`, few: `${shown} نتائج`, other: `${shown} نتيجة` }),
    // Both arguments must stand for the same number: a `count` of 11 picks “سياقًا”, whatever
    // `shown` says. For 1 and 2 the text ignores `shown`.
    contextCount: (count, shown) =>
      plural(count, {
        one: `سياق واحد`,
        two: `سياقان`,
        few: `${shown} سياقات`,
        many: `${shown} سياقًا`,
        other: `${shown} سياق`,
      }),
    dateGroups: { today: 'اليوم', yesterday: 'أمس', previous7Days: 'آخر 7 أيام', older: 'أقدم' },
  },
  folderPicker: {
    moveTitle: 'نقل إلى مجلد',
    noFolder: 'بلا مجلد',
    currentlyIn: (name) => `حاليًا في ${name}`,
    folders: 'المجلدات',
    // “مجلد” is masculine, so the forms differ: “11 مجلدًا”, but “100 مجلد”.
    folderCount: (count, shown) =>
      plural(count, {
        one: `مجلد واحد`,
        two: `مجلدان`,
        few: `${shown} مجلدات`,
        many: `${shown} مجلدًا`,
        other: `${shown} مجلد`,
      }),
    chats: (count, shown) =>
      plural(count, { one: `دردشة واحدة`, two: `دردشتان`, few: `${shown} دردشات`, other: `${shown} دردشة` }),
    noFolders: 'لا توجد مجلدات بعد',
    namePlaceholder: 'أفكار للحملة',
    create: 'إنشاء',
    failedCreate: 'تعذّر إنشاء المجلد',
  },
  folderDefaults: {
    defaultContexts: 'السياقات الافتراضية',
    addContext: 'إضافة سياق',
    failedLoad: 'تعذّر تحميل إعدادات المجلد الافتراضية',
    failedSave: 'تعذّر حفظ إعدادات المجلد الافتراضية',
    loadingContexts: 'جارٍ تحميل السياقات…',
    // After “من” the noun stays in the plural, whatever the limit is, so this sentence needs no
    // plural forms.
    limitReached: (limit) => `يمكنك إضافة حتى ${limit} من السياقات الافتراضية لكل مجلد.`,
    folderFallback: 'مجلد',
  },
} satisfies Translation<typeof getChatLibraryCopy>;
