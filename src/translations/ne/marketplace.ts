import { MARKETPLACE_NAMES } from '@/i18n/featureNames';
import type { MarketplaceCopy } from '@/marketplace/marketplace.copy';

const texts: MarketplaceCopy = {
  title: MARKETPLACE_NAMES.ne,
};

export default texts;
