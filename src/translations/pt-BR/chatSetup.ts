/*
 * Brazilian Portuguese messages for when a chat's history or attached files cannot be reached for
 * the moment.
 */
import type { ChatSetupCopy } from '@/i18n/chatSetup.copy';

export default {
  historyUnavailable: 'O histórico deste chat está indisponível agora. Tente novamente em instantes.',
  attachmentScopeUnavailable:
    'Os arquivos anexados a este chat estão indisponíveis agora. Tente novamente em instantes.',
} satisfies ChatSetupCopy;
