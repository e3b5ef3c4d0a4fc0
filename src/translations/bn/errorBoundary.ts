import type { ErrorBoundaryCopy } from '@/shell/errorBoundary.copy';

const texts: ErrorBoundaryCopy = {
  title: 'কিছু একটা সমস্যা হয়েছে',
  description: 'অ্যাপে একটি সমস্যা দেখা দিয়েছে। অনুগ্রহ করে আবার চেষ্টা করুন।',
  retry: 'আবার চেষ্টা',
};

export default texts;
