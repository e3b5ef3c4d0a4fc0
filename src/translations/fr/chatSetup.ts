/*
 * French messages for when a chat's history or attached files cannot be loaded.
 */
import type { ChatSetupCopy } from '@/i18n/chatSetup.copy';

export default {
  historyUnavailable: 'L’historique de cette discussion est indisponible. Réessayez dans un instant.',
  attachmentScopeUnavailable:
    'Les fichiers joints à cette discussion sont indisponibles. Réessayez dans un instant.',
} satisfies ChatSetupCopy;
