/*
 * Provides Nepali wording for reviewing a proposed canvas change, then accepting, rejecting or
 * undoing it.
 */
import type { getCanvasReviewCopy } from '@/canvas/copy/canvasReview.copy';
import type { Translation } from '@/i18n/copy';

export default {
  reviewApply: 'जाँचेर लागू गर्नुहोस्',
  preparedForReview: 'क्यानभास अपडेट जाँचका लागि तयार छ।',
  // The noun stays the same after any number, giving "1 परिवर्तन" and "4 परिवर्तन".
  changes: (count) => `${count} परिवर्तन`,
  replacesAll: 'पूरै कागजात बदल्छ',
  mayLack: 'केही भाग छुटेका हुन सक्छन्',
  // Zero is not special here: it reads "0 छोडियो".
  skipped: (count) => `${count} छोडियो`,
  currentCodeChanged: 'हालको कोड बदलिइसक्यो',
  rebased: 'हालको कोडअनुसार मिलाइयो',
  alreadyApplied: 'पहिले नै लागू',
  reject: 'अस्वीकार गर्नुहोस्',
  accept: 'स्वीकार गर्नुहोस्',
  textRewritten: 'पूरै पाठ नयाँ लेखियो।',
  allRewritten: 'सबै कुरा नयाँ लेखियो।',
  undo: 'पहिलेजस्तै',
} satisfies Translation<typeof getCanvasReviewCopy>;
