import { defineCopy } from '@/i18n/copy';
import { MARKETPLACE_NAMES } from '@/i18n/featureNames';

const english = {
  title: MARKETPLACE_NAMES.en,
};

export type MarketplaceCopy = Record<keyof typeof english, string>;
export const getMarketplaceCopy = defineCopy<MarketplaceCopy>('marketplace', english);
