/*
 * Gives Nepali labels for marketplace filters by type, category and scope, plus the message for a
 * marketplace that fails to load.
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceMobileCopy } from '@/marketplace/marketplaceMobile.copy';

export default {
  filters: 'फिल्टर',
  type: 'प्रकार',
  category: 'श्रेणी',
  allTypes: 'सबै प्रकार',
  prompts: 'प्रम्प्ट',
  agents: 'एजेन्ट',
  public: 'सार्वजनिक',
  scope: 'कसको सामग्री',
  loadFailed: 'मार्केटप्लेस लोड गर्न सकिएन।',
} satisfies Translation<typeof getMarketplaceMobileCopy>;
