/*
 * Tells in Arabic that a chat's history or attached files are unavailable for now.
 */
import type { ChatSetupCopy } from '@/i18n/chatSetup.copy';

export default {
  historyUnavailable: 'سجل هذه الدردشة غير متاح حاليًا. حاول مرة أخرى بعد قليل.',
  attachmentScopeUnavailable: 'الملفات المرفقة بهذه الدردشة غير متاحة حاليًا. حاول مرة أخرى بعد قليل.',
} satisfies ChatSetupCopy;
