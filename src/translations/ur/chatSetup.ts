/*
 * Gives the Urdu messages shown when a chat's history or its attached files can't be loaded yet;
 * both ask the reader to retry shortly.
 */
import type { ChatSetupCopy } from '@/i18n/chatSetup.copy';

export default {
  historyUnavailable: 'اس چیٹ کی سرگزشت ابھی دستیاب نہیں۔ تھوڑی دیر بعد دوبارہ کوشش کریں۔',
  attachmentScopeUnavailable: 'اس چیٹ سے منسلک فائلیں ابھی دستیاب نہیں۔ تھوڑی دیر بعد دوبارہ کوشش کریں۔',
} satisfies ChatSetupCopy;
