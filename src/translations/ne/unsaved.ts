import type { Translation } from '@/i18n/copy';
import type { getUnsavedCopy } from '@/i18n/unsaved.copy';

export default {
  question: 'परिवर्तन छोड्ने?',
  keepEditing: 'सम्पादन जारी राख्नुहोस्',
  discard: 'छोड्नुहोस्',
} satisfies Translation<typeof getUnsavedCopy>;
