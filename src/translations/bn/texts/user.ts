/*
 * Bengali messages for required SSO and a failed language change.
 */
import type hindi from '@/translations/hi/texts/user';

/**
 * The same three pairs also stand in serviceTexts.ts, so reword both together.
 */
const texts: Record<keyof typeof hindi, string> = {
  'SSO required': 'SSO দিয়ে সাইন ইন করতে হবে',
  'Your organization requires SSO. Please sign in via SSO.':
    'আপনার প্রতিষ্ঠানে শুধু SSO দিয়ে সাইন ইন করা যায়। অনুগ্রহ করে SSO দিয়ে সাইন ইন করুন।',
  'Failed to update language': 'ভাষা পরিবর্তন করা যায়নি',
};

export default texts;
