import { getContextVocabulary } from '@/contexts/contextVocabulary.copy';
import { formatLocaleNumber } from '@/i18n/format';
import { getIntlLocale, resolveUiLocale } from '@/i18n/locales';
import { getMarketplaceCardTexts } from '@/marketplace/marketplaceCards.copy';
import { lookUp } from '@/services/parse';
import { getArtifactCategoryLabels } from '@/sharing/artifactCategories.copy';

function createCardCopy(locale: unknown) {
  const { recipeCategories, ...texts } = getMarketplaceCardTexts(locale);
  // Leaves out "general", so that `getMarketplaceCardCategoryLabel` returns its fallback for it.
  const { general: _general, ...contextCategories } = getContextVocabulary(locale).categories;
  const formatter = (options?: Intl.NumberFormatOptions) => (value: number) =>
    formatLocaleNumber(getIntlLocale(resolveUiLocale(locale)), value, options);
  return {
    ...texts,
    // Despite its name, `all` contains only the categories of recipes.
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

/** Keyed by the texts and not by the locale, which has English texts until its own have loaded. */
const copies = new WeakMap<object, MarketplaceCardCopy>();

export function getMarketplaceCardCopy(locale?: unknown): MarketplaceCardCopy {
  const texts = getMarketplaceCardTexts(locale);
  const copy = copies.get(texts) ?? createCardCopy(locale);
  copies.set(texts, copy);
  return copy;
}

export function getMarketplaceCardCategoryLabel(locale: unknown, key: string, fallback?: string) {
  const { all, context, artifact } = getMarketplaceCardCopy(locale).categories;
  return lookUp(all, key) ?? lookUp(context, key) ?? lookUp(artifact, key) ?? fallback ?? key;
}
