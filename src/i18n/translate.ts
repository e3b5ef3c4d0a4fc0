/*
 * Looks up an interface message by key and locale, then fills its placeholders.
 */
import { fillPlaceholders, type TextValues } from './copy';
import { MARKETPLACE_BROWSE_LABELS } from './featureNames';
import type { UiLocale } from './locales';
import { getUiMessages, type UiMessages } from './uiMessages.copy';

export type UiMessageKey = keyof UiMessages | 'home.browseMarketplace';

export function translate(locale: UiLocale, key: UiMessageKey, values?: TextValues): string {
  // This key isn't in the message table: its label comes from the feature names, one for each
  // locale.
  const message =
    key === 'home.browseMarketplace' ? MARKETPLACE_BROWSE_LABELS[locale] : getUiMessages(locale)[key];
  return fillPlaceholders(message, values);
}
