/*
 * Two Nigerian Pidgin messages for when a chat's history or attached files are temporarily
 * unavailable.
 */
import type { ChatSetupCopy } from '@/i18n/chatSetup.copy';

export default {
  historyUnavailable: 'This chat history no dey available now. Abeg wait small and try again.',
  attachmentScopeUnavailable:
    'The files wey you attach to this chat no dey available now. Abeg wait small and try again.',
} satisfies ChatSetupCopy;
