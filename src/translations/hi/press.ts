/*
 * Gives the Hindi wording for a prompt that needs one more tap, and for the similar file-picking
 * prompt.
 */
import type { Translation } from '@/i18n/copy';
import type { getPressCopy } from '@/i18n/press.copy';

export default {
  message: 'ब्राउज़र के लिए आपको एक बार और दबाना होगा।',
  page: { title: 'खुलने के लिए तैयार', button: 'खोलें' },
  files: { title: 'फ़ाइलें चुनें', button: 'चुनें' },
} satisfies Translation<typeof getPressCopy>;
