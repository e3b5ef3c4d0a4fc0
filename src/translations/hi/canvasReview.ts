/*
 * Hindi labels for looking over, accepting or rejecting proposed canvas changes, with two
 * functions that build counted labels.
 */
import type { getCanvasReviewCopy } from '@/canvas/copy/canvasReview.copy';
import type { Translation } from '@/i18n/copy';

export default {
  reviewApply: 'जाँचें और लागू करें',
  preparedForReview: 'कैनवास अपडेट जाँच के लिए तैयार है।',
  // बदलाव reads the same for one or many, so no plural branch is needed: 1 gives "1 बदलाव", 4
  // gives "4 बदलाव".
  changes: (count) => `${count} बदलाव`,
  replacesAll: 'पूरा दस्तावेज़ बदल देता है',
  mayLack: 'कुछ हिस्से छूटे हो सकते हैं',
  // The participle agrees in number: 1 gives "1 छोड़ा गया", while 3 gives "3 छोड़े गए". Zero also
  // takes the plural form.
  skipped: (count) => `${count} ${count === 1 ? 'छोड़ा गया' : 'छोड़े गए'}`,
  currentCodeChanged: 'मौजूदा कोड बदल चुका है',
  rebased: 'मौजूदा कोड के हिसाब से ढाला गया',
  alreadyApplied: 'पहले से लागू',
  reject: 'अस्वीकार करें',
  accept: 'स्वीकार करें',
  textRewritten: 'पूरा टेक्स्ट नए सिरे से लिखा गया।',
  allRewritten: 'सब कुछ नए सिरे से लिखा गया।',
  undo: 'पहले जैसा करें',
} satisfies Translation<typeof getCanvasReviewCopy>;
