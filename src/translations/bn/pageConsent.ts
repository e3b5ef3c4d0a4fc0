/*
 * Words the Bengali consent prompt in which a page asks for access to the user's data, listing
 * what it may do.
 */
import type { getPageConsentCopy } from '@/canvas/copy/pageConsent.copy';
import type { Translation } from '@/i18n/copy';

export default {
  // The hyphen lets the object suffix কে follow a title in any script: "Budget" gives “Budget”-কে
  // এর অনুমতি দেবেন?
  question: (page) => `“${page}”-কে এর অনুমতি দেবেন?`,
  assistant: 'আপনার নামে সহকারীকে প্রশ্ন করা',
  contexts: 'আপনার প্রসঙ্গ পড়া',
  meetings: 'আপনার মিটিং পড়া',
  pictures: 'এই চ্যাটের ব্যক্তিগত ছবি ও ফাইল দেখা',
  storage: 'এতে আপনার সেভ করা তথ্য পড়া ও বদলানো',
  warning: 'পেজ যা পড়ে, তা অন্য কোথাও পাঠাতে পারে। এটিকে বিশ্বাস করলে তবেই অনুমতি দিন।',
  allow: 'অনুমতি দিন',
  refuse: 'অনুমতি দেবেন না',
} satisfies Translation<typeof getPageConsentCopy>;
