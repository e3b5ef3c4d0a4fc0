/*
 * German messages for a chat whose history or attachments are temporarily unavailable; both ask
 * the user to try again shortly.
 */
import type { ChatSetupCopy } from '@/i18n/chatSetup.copy';

export default {
  historyUnavailable:
    'Der Verlauf dieses Chats ist gerade nicht verfügbar. Bitte versuche es gleich noch einmal.',
  attachmentScopeUnavailable:
    'Die Anhänge dieses Chats sind gerade nicht verfügbar. Bitte versuche es gleich noch einmal.',
} satisfies ChatSetupCopy;
