/*
 * Wraps a table of `defineCopy` so that texts are asked for by key and filled in one step.
 */
import { defineCopy, fillPlaceholders } from './copy';
import { formatLocaleNumber } from './format';
import { getIntlLocale, resolveUiLocale } from './locales';

export type KeyedCopy<Key extends string> = {
  text: (key: Key, values?: Record<string, string | number>) => string;
  formatNumber: (value: number) => string;
};

/** Like `defineCopy`, for a table whose texts have dotted keys and `{{name}}` placeholders. */
export function defineKeyedCopy<Key extends string>(name: string, english: Record<Key, string>) {
  const getTexts = defineCopy(name, english);

  // Each call returns a new object, although the texts behind it are cached.
  return (locale?: unknown): KeyedCopy<Key> => {
    const texts = getTexts(locale);
    const intlLocale = getIntlLocale(resolveUiLocale(locale));
    return {
      // Numbers in `values` follow the language on screen, whereas `formatNumber` follows the
      // requested locale.
      text: (key, values) => fillPlaceholders(texts[key], values),
      formatNumber: (value) => formatLocaleNumber(intlLocale, value),
    };
  };
}
