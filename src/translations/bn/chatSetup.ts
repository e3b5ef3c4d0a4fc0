import type { ChatSetupCopy } from '@/i18n/chatSetup.copy';

const texts: ChatSetupCopy = {
  historyUnavailable: 'এই চ্যাটের ইতিহাস এখন পাওয়া যাচ্ছে না। অনুগ্রহ করে একটু পরে আবার চেষ্টা করুন।',
  attachmentScopeUnavailable: 'এই চ্যাটে যুক্ত ফাইলগুলো এখন পাওয়া যাচ্ছে না। অনুগ্রহ করে একটু পরে আবার চেষ্টা করুন।',
};

export default texts;
