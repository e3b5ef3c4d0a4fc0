/*
 * Holds the Arabic texts for connecting apps and for browsing them by category. The keys of the
 * categories are identifiers, some with hyphens, and stay untranslated.
 */
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';
import type { getConnectedAppsCopy } from '@/marketplace/connectedApps.copy';

const plural = pluralIn('ar');

export default {
  connectApp: (name) => `ربط ${name}`,
  // “إلغاء” undoes a connection, while `cancelConnection` says “إيقاف” for stopping one, so that
  // the two actions can be told apart.
  disconnectApp: (name) => `إلغاء ربط ${name}`,
  cancelConnection: (name) => `إيقاف ربط ${name}`,
  disconnect: 'إلغاء الربط',
  pending: 'معلّق',
  refresh: 'تحديث',
  marketplace: {
    title: 'الأدوات المرتبطة',
    close: 'إغلاق الأدوات المرتبطة',
    searchPlaceholder: 'البحث في التطبيقات',
    integrations: 'فئات التطبيقات',
    filters: { connected: 'مرتبط', clear: 'مسح البحث' },
    categoryLabels: {
      all: 'كل الفئات',
      productivity: 'الإنتاجية',
      communication: 'التواصل',
      'developer-tools': 'أدوات المطورين',
      'project-management': 'إدارة المشاريع',
      storage: 'التخزين',
      crm: 'علاقات العملاء',
      social: 'التواصل الاجتماعي',
      design: 'التصميم',
      support: 'دعم العملاء',
      finance: 'المالية',
    },
    // `count` picks the form and `formatted` is printed: 3 gives “3 تطبيقات” and 11 gives “11
    // تطبيقًا”. For 1 and 2, words replace the number.
    results: (count, formatted) =>
      plural(count, {
        one: `تطبيق واحد`,
        two: `تطبيقان`,
        few: `${formatted} تطبيقات`,
        many: `${formatted} تطبيقًا`,
        other: `${formatted} تطبيق`,
      }),
    failedToLoad: 'تعذّر تحميل التطبيقات.',
    noToolsFound: 'لم يُعثر على تطبيقات',
    noResultsFor: (search) => `لا شيء يطابق «${search}».`,
    noToolsInCategory: 'لا تطبيقات في هذه الفئة بعد.',
  },
} satisfies Translation<typeof getConnectedAppsCopy>;
