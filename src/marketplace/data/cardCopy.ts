import { getContextVocabulary } from '@/contexts/contextVocabulary.copy';
import { formatLocaleNumber } from '@/i18n/format';
import { getIntlLocale, resolveUiLocale } from '@/i18n/locales';
import { getMarketplaceCardTexts } from '@/marketplace/marketplaceCards.copy';
import { lookUp } from '@/services/parse';
import { getArtifactCategoryLabels } from '@/sharing/artifactCategories.copy';

function createCardCopy(locale: unknown) {
  const { recipeCategories, ...texts } = getMarketplaceCardTexts(locale);
  const { general: _notOffered, ...contextCategories } = getContextVocabulary(locale).categories;
  const formatter = (options?: Intl.NumberFormatOptions) => (value: number) =>
    formatLocaleNumber(getIntlLocale(resolveUiLocale(locale)), value, options);
  return {
    ...texts,
    categories: {
      all: recipeCategories,
      context: { ...contextCategories, data: texts.context.dataCategory },
      artifact: getArtifactCategoryLabels(locale),
    },
    format: {
      number: formatter(),
      compactNumber: formatter({ notation: 'compact', maximumFractionDigits: 1 }),
      rating: formatter({ minimumFractionDigits: 1, maximumFractionDigits: 1 }),
    },
  };
}

export type MarketplaceCardCopy = ReturnType<typeof createCardCopy>;

/** By the texts and not by the locale: a language reads as English until it is loaded. */
const copies = new WeakMap<object, MarketplaceCardCopy>();

/** The texts, category labels and number formats of the cards. Counts go into the texts formatted. */
export function getMarketplaceCardCopy(locale?: unknown): MarketplaceCardCopy {
  const texts = getMarketplaceCardTexts(locale);
  const copy = copies.get(texts) ?? createCardCopy(locale);
  copies.set(texts, copy);
  return copy;
}

/** The label of a recipe's, a context's or an artifact's category, looked for in that order. */
export function getMarketplaceCardCategoryLabel(locale: unknown, key: string, fallback?: string) {
  const { all, context, artifact } = getMarketplaceCardCopy(locale).categories;
  return lookUp(all, key) ?? lookUp(context, key) ?? lookUp(artifact, key) ?? fallback ?? key;
}
