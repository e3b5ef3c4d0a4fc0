/*
 * Words the marketplace in Arabic; its functions build search and empty-state text around a label
 * supplied by the caller.
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceCopy } from '@/marketplace/marketplace.copy';

export default {
  title: 'السوق',
  types: { recipes: 'الوصفات', contexts: 'السياقات', artifacts: 'الأصول' },
  scopes: { mine: 'الخاصة بي', favorites: 'المفضلة', enterprise: 'المؤسسة' },
  all: 'الكل',
  // The label follows a preposition, so it needs its definite form: الوصفات gives «ابحث في
  // الوصفات…».
  search: (label) => `ابحث في ${label}…`,
  clearSearch: 'مسح البحث',
  sort: { popular: 'الأكثر شيوعًا', newest: 'الأحدث', trending: 'الرائج', rating: 'الأعلى تقييمًا' },
  enterpriseEmpty: 'لم يُشارك شيء مع مؤسستك بعد.',
  loading: 'جارٍ التحميل…',
  // Guillemets set the typed query apart from the sentence around it.
  emptySearch: (label, query) => `لا شيء في ${label} يطابق «${query}»`,
  emptyType: (label) => `لا شيء في ${label} بعد`,
  emptyDescription: 'سيظهر محتوى السوق العام هنا حين ينشره أحد المسؤولين.',
  emptyFavorites: (label) => `لا مفضلات من ${label} بعد`,
  // The verb and التي are feminine, which fits non-human plurals such as الوصفات or السياقات; a
  // masculine singular label would not agree.
  emptyFavoritesDescription: (label) => `ستظهر هنا ${label} التي تضيفها إلى المفضلة.`,
  artifact: {
    retry: 'إعادة المحاولة',
    noPublic: 'لا توجد أصول عامة بعد',
    noPublicDescription: 'الأصول أعمال تفاعلية بتنسيق HTML أو React أو SVG أو Mermaid تنتجها دردشاتك.',
  },
} satisfies Translation<typeof getMarketplaceCopy>;
