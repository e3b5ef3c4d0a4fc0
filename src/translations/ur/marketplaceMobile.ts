/*
 * Adds Urdu labels for the marketplace's filter choices, such as type, category and scope, and a
 * load failure message.
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceMobileCopy } from '@/marketplace/marketplaceMobile.copy';

export default {
  filters: 'فلٹرز',
  type: 'قسم',
  category: 'زمرہ',
  allTypes: 'تمام اقسام',
  prompts: 'پرامپٹس',
  agents: 'ایجنٹس',
  public: 'عوامی',
  scope: 'کس کا مواد',
  loadFailed: 'مارکیٹ پلیس لوڈ نہیں ہو سکی۔',
} satisfies Translation<typeof getMarketplaceMobileCopy>;
