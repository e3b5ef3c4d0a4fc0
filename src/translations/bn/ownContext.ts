/*
 * Bengali labels for a context's own page: its tabs, sharing link and visibility levels, plus a
 * line for the last update.
 */
import type { getOwnContextCopy } from '@/contexts/ownContext.copy';
import type { Translation } from '@/i18n/copy';

export default {
  tabs: {
    overview: 'সারাংশ',
    documents: 'ডকুমেন্ট',
    instructions: 'নির্দেশ',
    live: 'লাইভ ডেটা',
    updates: 'আপডেট',
    brandkit: 'ব্র্যান্ড কিট',
    discussion: 'আলোচনা',
  },
  manageSharing: 'শেয়ারিং পরিচালনা',
  // The date is inserted as given, so it must arrive already formatted for the reader.
  updated: (date) => `আপডেট ${date}`,
  visibility: {
    private: 'ব্যক্তিগত',
    unlisted: 'তালিকার বাইরে',
    public: 'সর্বজনীন',
    team: 'টিম',
    organization: 'প্রতিষ্ঠান',
  },
} satisfies Translation<typeof getOwnContextCopy>;
