/*
 * Gives the Indonesian messages for chat history or attachments being temporarily unavailable,
 * both asking for another try shortly.
 */
import type { ChatSetupCopy } from '@/i18n/chatSetup.copy';

export default {
  historyUnavailable: 'Riwayat obrolan ini sedang tidak tersedia. Coba sesaat lagi.',
  attachmentScopeUnavailable: 'Berkas lampiran obrolan ini sedang tidak tersedia. Coba sesaat lagi.',
} satisfies ChatSetupCopy;
