/*
 * Supplies the Urdu text for picking contexts and meetings to add to a chat. Document counts use
 * the plural helper, while the selection count is a bare number in brackets.
 */
import type { getContextSelectorCopy } from '@/contexts/contextSelector.copy';
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';

const plural = pluralIn('ur');

export default {
  addContext: 'سیاق شامل کریں',
  addToChat: 'چیٹ میں شامل کریں',
  clearAll: 'سب صاف کریں',
  contexts: 'سیاق',
  meetings: 'میٹنگز',
  searchContexts: 'سیاق تلاش کریں…',
  searchMeetings: 'میٹنگز تلاش کریں…',
  noContexts: 'ابھی کوئی سیاق نہیں',
  noIndexedMeetings: 'ابھی کوئی انڈیکس شدہ میٹنگ نہیں',
  allMeetings: 'تمام میٹنگز',
  searchAllMeetings: 'اپنی تمام میٹنگز میں تلاش کریں',
  community: 'کمیونٹی',
  done: 'ہو گیا',
  // Urdu order puts the label before the quoted query, matching the parameter order.
  noResults: (label, query) => `${label} میں ”${query}“ کا کوئی نتیجہ نہیں`,
  selectedCount: (count) => `منتخب (${count})`,
  // Both candidate strings are built from shown before plural picks one, so count affects the noun
  // form but is not printed itself.
  documentCount: (count, shown) => plural(count, { one: `${shown} دستاویز`, other: `${shown} دستاویزات` }),
} satisfies Translation<typeof getContextSelectorCopy>;
