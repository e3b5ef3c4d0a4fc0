/*
 * Hindi messages for a chat whose history or attached files are unavailable; both ask the person
 * to try again shortly.
 */
import type { getChatSetupCopy } from '@/i18n/chatSetup.copy';
import type { Translation } from '@/i18n/copy';

export default {
  historyUnavailable: 'इस चैट का इतिहास अभी उपलब्ध नहीं है। कृपया थोड़ी देर में फिर कोशिश करें।',
  attachmentScopeUnavailable: 'इस चैट से जुड़ी फ़ाइलें अभी उपलब्ध नहीं हैं। कृपया थोड़ी देर में फिर कोशिश करें।',
} satisfies Translation<typeof getChatSetupCopy>;
