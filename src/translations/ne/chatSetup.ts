/*
 * Gives two Nepali messages for temporarily unavailable chat data, one for history and one for
 * attached files; both suggest retrying shortly.
 */
import type { getChatSetupCopy } from '@/i18n/chatSetup.copy';
import type { Translation } from '@/i18n/copy';

export default {
  historyUnavailable: 'यो च्याटको इतिहास अहिले उपलब्ध छैन। कृपया एकैछिनमा फेरि प्रयास गर्नुहोस्।',
  attachmentScopeUnavailable: 'यो च्याटमा राखिएका फाइल अहिले उपलब्ध छैनन्। कृपया एकैछिनमा फेरि प्रयास गर्नुहोस्।',
} satisfies Translation<typeof getChatSetupCopy>;
