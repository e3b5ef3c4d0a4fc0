/*
 * Maps English sign-in, sign-out and language-change messages to Bengali, using the English
 * sentence as key.
 */
import type { Translation } from '@/i18n/copy';
import type { serviceTexts } from '@/services/serviceTexts.copy';

/**
 * Of the two requests to sign in again, the longer one promises that the user's writing is still
 * here, so it fits only where a draft was kept. The last entry covers a sign-out that is certain
 * on this device only.
 */
export default {
  'SSO required': 'SSO দিয়ে সাইন ইন করতে হবে',
  'Your organization requires SSO. Please sign in via SSO.':
    'আপনার প্রতিষ্ঠানে শুধু SSO দিয়ে সাইন ইন করা যায়। অনুগ্রহ করে SSO দিয়ে সাইন ইন করুন।',
  'Failed to update language': 'ভাষা পরিবর্তন করা যায়নি',
  'Signed out on this device': 'এই ডিভাইস থেকে সাইন আউট হয়েছে',
  'You were signed out': 'আপনি সাইন আউট হয়ে গেছেন',
  'Please sign in again.': 'আবার সাইন ইন করুন।',
  'Please sign in again. What you were writing waits here.': 'আবার সাইন ইন করুন। আপনি যা লিখছিলেন, তা এখানেই আছে।',
  'The service couldn’t be reached, so other devices may still be signed in.':
    'পরিষেবার সঙ্গে যোগাযোগ করা যায়নি, তাই অন্য ডিভাইসগুলো এখনও সাইন ইন থাকতে পারে।',
} satisfies Translation<typeof serviceTexts>;
