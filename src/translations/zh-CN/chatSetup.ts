/*
 * Holds two Simplified Chinese notices for chat history or attachments being temporarily
 * unavailable.
 */
import type { ChatSetupCopy } from '@/i18n/chatSetup.copy';

export default {
  historyUnavailable: '此对话的历史记录暂不可用，请稍后重试。',
  attachmentScopeUnavailable: '此对话的附件暂不可用，请稍后重试。',
} satisfies ChatSetupCopy;
