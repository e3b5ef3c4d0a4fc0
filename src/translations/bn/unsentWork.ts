/*
 * Bengali text listing work that has not been sent when the user signs out.
 */
import type { Translation } from '@/i18n/copy';
import type { getUnsentWorkCopy } from '@/services/unsentWork.copy';

/**
 * Both headings end in a colon and lead into items from kinds, but they promise different things:
 * mayBeLost warns of loss, while waitsHere says the work stays on this device until the next
 * sign-in.
 */
export default {
  mayBeLost: 'এখনও সেভ হয়নি, হারিয়ে যেতে পারে:',
  waitsHere: 'আপনি আবার সাইন ইন না করা পর্যন্ত এই ডিভাইসেই থাকবে:',
  kinds: {
    call: 'ভয়েস কলে হওয়া আলাপ',
    canvas: 'ক্যানভাসের টেক্সট',
    dictation: 'আপনি এইমাত্র যা বলে লিখিয়েছেন',
    form: 'আপনার লেখা বা বেছে নেওয়া কিছু',
    message: 'একটি মেসেজ যা পাঠানো হয়নি',
    plan: 'প্ল্যানে আপনার পরিবর্তন',
    recording: 'মিটিংয়ের রেকর্ডিং',
    upload: 'যেসব ফাইল এখনও আপলোড হচ্ছে',
  },
} satisfies Translation<typeof getUnsentWorkCopy>;
