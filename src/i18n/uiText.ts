import type chartTexts from '@/translations/hi/texts/charts';
import type chatTexts from '@/translations/hi/texts/chat';
import type codeTexts from '@/translations/hi/texts/code';
import type mediaTexts from '@/translations/hi/texts/media';
import type messageRowTexts from '@/translations/hi/texts/messageRows';
import type replyTexts from '@/translations/hi/texts/replies';
import type settingsTexts from '@/translations/hi/texts/settings';
import type shellTexts from '@/translations/hi/texts/shell';
import type signInTexts from '@/translations/hi/texts/signIn';
import type userTexts from '@/translations/hi/texts/user';
import { fillPlaceholders, type TextValue, type TextValues } from './copy';
import { MARKETPLACE_BROWSE_LABELS } from './featureNames';
import { languagePack } from './languagePacks';
import { resolveUiLocale, type UiLocale } from './locales';
import { shownLocale } from './shownLocale';
import { getUiMessages, type UiMessages } from './uiMessages.copy';

/**
 * Every English wording that has its translations: one file for each area and language in `texts/`.
 * A wording that is missing there doesn't compile.
 */
export type UiText =
  | keyof typeof chartTexts
  | keyof typeof chatTexts
  | keyof typeof codeTexts
  | keyof typeof mediaTexts
  | keyof typeof messageRowTexts
  | keyof typeof replyTexts
  | keyof typeof settingsTexts
  | keyof typeof shellTexts
  | keyof typeof signInTexts
  | keyof typeof userTexts;

type PlaceholderOf<Text extends string> = Text extends `${string}{{${infer Name}}}${infer Rest}`
  ? Name | PlaceholderOf<Rest>
  : never;

/** What has to be given with a text: a value for each of its placeholders. A text chosen at run time may have any. */
export type ValuesFor<Text extends UiText> = UiText extends Text
  ? [values?: TextValues]
  : [PlaceholderOf<Text>] extends [never]
    ? []
    : [values: Record<PlaceholderOf<Text>, TextValue>];

/**
 * A text for data code, alerts and errors, in the language on screen. A component takes
 * `useIosUiCopy` instead: React Compiler calls this only once there, so it would keep its language.
 */
export const currentIosUiText = <Text extends UiText>(text: Text, ...[values]: ValuesFor<Text>): string =>
  fillPlaceholders(getIosCompleteUiText(shownLocale.snapshot(), text), values);

/** Also for texts that are known only at run time; one without a translation stays as it is. */
export function getIosCompleteUiText(locale: unknown, text: string): string {
  const texts = languagePack(resolveUiLocale(locale))?.texts ?? {};
  return (Object.hasOwn(texts, text) ? texts[text] : undefined) ?? text;
}

export type UiMessageKey = keyof UiMessages | 'home.browseMarketplace';

export function translate(locale: UiLocale, key: UiMessageKey, values?: TextValues): string {
  const message =
    key === 'home.browseMarketplace' ? MARKETPLACE_BROWSE_LABELS[locale] : getUiMessages(locale)[key];
  return interpolate(message, values);
}

/** Replaces each `{{name}}` or `{name}` that `values` holds; any other stays as written. */
export function interpolate(text: string, values?: TextValues): string {
  if (!values) return text;
  return text.replace(/\{\{([^{}]+)\}\}|\{([^{}]+)\}/g, (slot, double?: string, single?: string) => {
    const name = double ?? single ?? '';
    return Object.hasOwn(values, name) ? String(values[name] ?? '') : slot;
  });
}
