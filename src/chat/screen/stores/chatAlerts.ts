/*
 * Turns text keys into failure alerts in the current language: a key becomes a text, the text
 * becomes the alert's message, and each failure shown from here has the same title, `error.title`.
 */
import { type ChatScreenTexts, getChatScreenCopy } from '@/i18n/chatScreen.copy';
import { currentCopy } from '@/i18n/copy';
import { type AlertRequest, showAlert } from '@/services/alerts';

type Key = keyof ChatScreenTexts;

/** Returns a text in the current language, for code outside React. */
export const chatText = (key: Key, values?: Record<string, string>) =>
  currentCopy(getChatScreenCopy).text(key, values);

export const showFailure = (message: string, options?: AlertRequest['options']) =>
  showAlert(chatText('error.title'), message, undefined, options);

export const showChatError = (key: Key, options?: AlertRequest['options']) =>
  showFailure(chatText(key), options);
