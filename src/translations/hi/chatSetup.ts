import type { ChatSetupCopy } from '@/i18n/chatSetup.copy';

const texts: ChatSetupCopy = {
  historyUnavailable: 'इस चैट का इतिहास अभी उपलब्ध नहीं है। कृपया थोड़ी देर में फिर कोशिश करें।',
  attachmentScopeUnavailable: 'इस चैट से जुड़ी फ़ाइलें अभी उपलब्ध नहीं हैं। कृपया थोड़ी देर में फिर कोशिश करें।',
};

export default texts;
