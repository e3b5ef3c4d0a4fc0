/*
 * Tells the user in Russian that chat history or attached files are temporarily unavailable.
 */
import type { ChatSetupCopy } from '@/i18n/chatSetup.copy';

export default {
  historyUnavailable: 'История этого чата сейчас недоступна. Повторите попытку чуть позже.',
  attachmentScopeUnavailable:
    'Файлы, прикреплённые к этому чату, сейчас недоступны. Повторите попытку чуть позже.',
} satisfies ChatSetupCopy;
