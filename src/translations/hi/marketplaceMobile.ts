/*
 * Supplies Hindi filter labels for the mobile marketplace; `scope` is phrased as whose content is
 * shown, not as a literal "scope".
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceMobileCopy } from '@/marketplace/marketplaceMobile.copy';

export default {
  filters: 'फ़िल्टर',
  type: 'प्रकार',
  category: 'श्रेणी',
  allTypes: 'सभी प्रकार',
  prompts: 'प्रॉम्प्ट',
  agents: 'एजेंट',
  public: 'सार्वजनिक',
  scope: 'किसकी सामग्री',
  loadFailed: 'मार्केटप्लेस लोड नहीं हो सका।',
} satisfies Translation<typeof getMarketplaceMobileCopy>;
