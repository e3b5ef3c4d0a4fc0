import { getMarketplaceCardCategoryLabel } from '@/marketplace/data/cardCopy';
import { categoryIdOf, formatKeyLabel } from './recipeLabels';

/** Returns the category's name in the user's language, or the stored one if it isn't one of the app's. */
export const recipeCategoryLabel = (locale: unknown, stored: string) =>
  getMarketplaceCardCategoryLabel(locale, categoryIdOf(stored.trim()), formatKeyLabel(stored));
