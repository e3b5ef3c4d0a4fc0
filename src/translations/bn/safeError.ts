import type { SafeErrorCopy } from '@/i18n/safeError.copy';

const texts: SafeErrorCopy = {
  title: 'কিছু একটা সমস্যা হয়েছে',
  description: 'কাজটি সম্পূর্ণ করা যায়নি। অনুগ্রহ করে আবার চেষ্টা করুন।',
  retry: 'আবার চেষ্টা',
};

export default texts;
