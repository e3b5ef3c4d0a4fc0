/*
 * Bengali text for the question asked before unsaved changes are discarded.
 */
import type { Translation } from '@/i18n/copy';
import type { getUnsavedCopy } from '@/i18n/unsaved.copy';

export default {
  question: 'পরিবর্তন বাদ দেবেন?',
  // The form's name is quoted and takes the suffix এ after a hyphen, so names in any script fit.
  unsavedIn: (form) => `“${form}”-এ আপনার করা পরিবর্তনগুলো সেভ করা হয়নি।`,
  keepEditing: 'সম্পাদনা চালিয়ে যান',
  discard: 'বাদ দিন',
} satisfies Translation<typeof getUnsavedCopy>;
