/*
 * Bengali messages for failed actions, saying what went wrong or what to do next.
 */
import type { Translation } from '@/i18n/copy';
import type { getFailuresCopy } from '@/i18n/failures.copy';

export default {
  gone: 'এটি হয়তো মুছে ফেলা হয়েছে।',
  notAllowed: 'এতে আপনার অ্যাক্সেস নেই।',
  signedOut: 'আবার সাইন ইন করুন।',
  offline: 'ইন্টারনেট সংযোগ দেখে আবার চেষ্টা করুন।',
  notSaved: 'সেভ হয়নি',
  readOnly: 'আপনি আর এতে পরিবর্তন করতে পারবেন না।',
  // A limit of 500 reads "এটি 500 অক্ষরের সীমার বেশি। ছোট করুন।"
  tooLong: (limit) => `এটি ${limit} অক্ষরের সীমার বেশি। ছোট করুন।`,
} satisfies Translation<typeof getFailuresCopy>;
