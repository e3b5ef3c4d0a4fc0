import type { ChatSetupCopy } from '@/i18n/chatSetup.copy';

export default {
  historyUnavailable: 'Sejarah sembang ini tidak tersedia sekarang. Sila cuba sebentar lagi.',
  attachmentScopeUnavailable:
    'Fail yang dilampirkan pada sembang ini tidak tersedia sekarang. Sila cuba sebentar lagi.',
} satisfies ChatSetupCopy;
