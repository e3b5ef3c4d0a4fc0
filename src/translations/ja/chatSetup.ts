/*
 * Japanese notices for temporarily unavailable chat history or attachments.
 */
import type { ChatSetupCopy } from '@/i18n/chatSetup.copy';

export default {
  historyUnavailable: '現在、このチャットの履歴を利用できません。しばらくしてからお試しください。',
  attachmentScopeUnavailable:
    '現在、このチャットの添付ファイルを利用できません。しばらくしてからお試しください。',
} satisfies ChatSetupCopy;
