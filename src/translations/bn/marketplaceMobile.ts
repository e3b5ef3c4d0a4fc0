/*
 * Bengali labels for marketplace filters by type, category and scope, plus the message for a
 * failed load.
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceMobileCopy } from '@/marketplace/marketplaceMobile.copy';

export default {
  filters: 'ফিল্টার',
  type: 'ধরন',
  category: 'বিভাগ',
  allTypes: 'সব ধরন',
  prompts: 'প্রম্পট',
  agents: 'এজেন্ট',
  public: 'সর্বজনীন',
  scope: 'কার কনটেন্ট',
  loadFailed: 'মার্কেটপ্লেস লোড করা যায়নি।',
} satisfies Translation<typeof getMarketplaceMobileCopy>;
