/*
 * Arabic texts for choosing the contexts and meetings that are added to a chat.
 */
import type { getContextSelectorCopy } from '@/contexts/contextSelector.copy';
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';

const plural = pluralIn('ar');

export default {
  addContext: 'إضافة سياق',
  addToChat: 'إضافة إلى الدردشة',
  clearAll: 'مسح الكل',
  contexts: 'السياقات',
  meetings: 'الاجتماعات',
  searchContexts: 'ابحث في السياقات…',
  searchMeetings: 'ابحث في الاجتماعات…',
  noContexts: 'لا توجد سياقات بعد',
  noIndexedMeetings: 'لا توجد اجتماعات مفهرسة بعد',
  allMeetings: 'كل الاجتماعات',
  searchAllMeetings: 'ابحث في كل اجتماعاتك',
  community: 'المجتمع',
  done: 'تم',
  // The sentence names the query first and the label last, in the opposite order of the
  // parameters.
  noResults: (label, query) => `لا نتائج عن «${query}» في ${label}`,
  // The number stands in brackets after the word, which therefore needs no plural forms.
  selectedCount: (count) => `المحدد (${count})`,
  // The form follows `count`, but the text prints `shown`, so both must stand for the same number.
  documentCount: (count, shown) =>
    plural(count, {
      one: `مستند واحد`,
      two: `مستندان`,
      few: `${shown} مستندات`,
      many: `${shown} مستندًا`,
      other: `${shown} مستند`,
    }),
} satisfies Translation<typeof getContextSelectorCopy>;
