/*
 * Words the recipes tab in Arabic: running, searching, filtering and loading recipes, with empty
 * and failed states.
 */
import type { Translation } from '@/i18n/copy';
import type { getRecipesTabCopy } from '@/recipes/recipesTab.copy';

/**
 * The tokens {{title}}, {{label}} and {{query}} are named, and the names stay in English because
 * they identify the value to insert. noRecipesForSearch is for a search without matches, while
 * noRecipesCreated is for having no recipes yet.
 */
export default {
  title: 'أعمالك المتكررة',
  subtitle: 'شغّل سير عمل محفوظًا، أو صمّم واحدًا جديدًا.',
  runAgain: 'إعادة التشغيل',
  open: 'فتح {{title}}',
  search: 'البحث في الوصفات',
  closeSearch: 'إغلاق البحث في الوصفات',
  searchPlaceholder: 'ابحث في وصفاتك…',
  clearSearch: 'مسح البحث',
  createRecipe: 'إنشاء وصفة',
  recipeLibrary: 'مكتبة الوصفات',
  all: 'الكل',
  favorites: 'المفضلة',
  filterBy: 'تصفية حسب {{label}}',
  loadMore: 'تحميل المزيد',
  fetching: 'جارٍ جلب الوصفات…',
  failedToLoad: 'تعذّر تحميل الوصفات.',
  favoriteUpdateFailed: 'تعذّر تحديث حالة المفضلة',
  noRecipesForSearch: 'لم يُعثر على وصفات عن «{{query}}»',
  noRecipesCreated: 'لم تُنشأ وصفات بعد',
  differentKeywords: 'جرّب كلمات أخرى أو امسح البحث',
  createFirstRecipe: 'أنشئ وصفتك الأولى للبدء',
} satisfies Translation<typeof getRecipesTabCopy>;
