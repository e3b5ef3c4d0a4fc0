/*
 * Gives the Hindi question, explanation and two choices shown before unsaved changes are dropped.
 */
import type { Translation } from '@/i18n/copy';
import type { getUnsavedCopy } from '@/i18n/unsaved.copy';

export default {
  question: 'बदलाव छोड़ दें?',
  // The form name is inserted unchanged inside quotation marks.
  unsavedIn: (form) => `“${form}” में किए गए आपके बदलाव सेव नहीं हुए हैं।`,
  keepEditing: 'बदलाव जारी रखें',
  discard: 'छोड़ दें',
} satisfies Translation<typeof getUnsavedCopy>;
