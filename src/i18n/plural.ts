import { getIntlLocale, type UiLocale } from './locales';

type Forms = Partial<Record<Intl.LDMLPluralRule, string>> & { other: string };

/**
 * Returns a function that picks the plural form by the language's rules: `plural(count, { one: …, few: …, other: … })`.
 */
export function pluralIn(locale: UiLocale) {
  let rules: Intl.PluralRules | undefined;
  return (count: number, forms: Forms) => {
    rules ??= new Intl.PluralRules(getIntlLocale(locale));
    return forms[rules.select(count)] ?? forms.other;
  };
}
