/*
 * Supplies the Russian filter labels for the mobile marketplace and its load failure message. The
 * scope filter is phrased as a question of ownership, «Чей контент», rather than translated
 * literally.
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceMobileCopy } from '@/marketplace/marketplaceMobile.copy';

export default {
  filters: 'Фильтры',
  type: 'Тип',
  category: 'Категория',
  allTypes: 'Все типы',
  prompts: 'Промпты',
  agents: 'Агенты',
  public: 'Публичные',
  scope: 'Чей контент',
  loadFailed: 'Не удалось загрузить Маркетплейс.',
} satisfies Translation<typeof getMarketplaceMobileCopy>;
