import type { ChatSetupCopy } from '@/i18n/chatSetup.copy';

const texts: ChatSetupCopy = {
  historyUnavailable: 'यो च्याटको इतिहास अहिले उपलब्ध छैन। कृपया एकैछिनमा फेरि प्रयास गर्नुहोस्।',
  attachmentScopeUnavailable: 'यो च्याटमा राखिएका फाइल अहिले उपलब्ध छैनन्। कृपया एकैछिनमा फेरि प्रयास गर्नुहोस्।',
};

export default texts;
