/*
 * Bengali text for the app's outer frame: the offline notice, progress messages, and a card that
 * opens an artifact as a web page in the browser.
 */
import type { Translation } from '@/i18n/copy';
import type { getMobileShellCopy } from '@/i18n/shell.copy';

export default {
  offline: 'আপনি অফলাইনে আছেন',
  openingMarketplace: 'মার্কেটপ্লেস খুলছে…',
  finishingConnection: 'সংযোগ সম্পূর্ণ হচ্ছে…',
  artifact: {
    title: 'আর্টিফ্যাক্ট',
    openTitle: 'এই আর্টিফ্যাক্টটি খুলুন',
    description: 'এটি ব্রাউজারে একটি ওয়েব পেজ হিসেবে খুলবে।',
    action: 'আর্টিফ্যাক্ট খুলুন',
  },
} satisfies Translation<typeof getMobileShellCopy>;
