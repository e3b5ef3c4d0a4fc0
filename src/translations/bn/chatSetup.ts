/*
 * Bengali notices for chat history or attached files that are temporarily unavailable, both asking
 * the user to retry later.
 */
import type { getChatSetupCopy } from '@/i18n/chatSetup.copy';
import type { Translation } from '@/i18n/copy';

export default {
  historyUnavailable: 'এই চ্যাটের ইতিহাস এখন পাওয়া যাচ্ছে না। অনুগ্রহ করে একটু পরে আবার চেষ্টা করুন।',
  attachmentScopeUnavailable: 'এই চ্যাটে যুক্ত ফাইলগুলো এখন পাওয়া যাচ্ছে না। অনুগ্রহ করে একটু পরে আবার চেষ্টা করুন।',
} satisfies Translation<typeof getChatSetupCopy>;
