/*
 * Asks in Nepali whether to drop unsaved changes, naming the form they were made in.
 */
import type { Translation } from '@/i18n/copy';
import type { getUnsavedCopy } from '@/i18n/unsaved.copy';

export default {
  question: 'परिवर्तन छोड्ने?',
  unsavedIn: (form) => `“${form}” मा गरेका तपाईंका परिवर्तन सेभ भएका छैनन्।`,
  keepEditing: 'सम्पादन जारी राख्नुहोस्',
  discard: 'छोड्नुहोस्',
} satisfies Translation<typeof getUnsavedCopy>;
