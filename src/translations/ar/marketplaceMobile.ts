/*
 * Labels the mobile marketplace filters in Arabic, along with a load failure message.
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceMobileCopy } from '@/marketplace/marketplaceMobile.copy';

/**
 * scope is worded as the owner of the content rather than as a literal translation.
 */
export default {
  filters: 'التصفية',
  type: 'النوع',
  category: 'الفئة',
  allTypes: 'كل الأنواع',
  prompts: 'الموجّهات',
  agents: 'الوكلاء',
  public: 'عام',
  scope: 'صاحب المحتوى',
  loadFailed: 'تعذّر تحميل السوق.',
} satisfies Translation<typeof getMarketplaceMobileCopy>;
