import type { Translation } from '@/i18n/copy';
import type { getUnsavedCopy } from '@/i18n/unsaved.copy';

export default {
  question: 'बदलाव छोड़ दें?',
  keepEditing: 'बदलाव जारी रखें',
  discard: 'छोड़ दें',
} satisfies Translation<typeof getUnsavedCopy>;
