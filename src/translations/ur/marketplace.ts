/*
 * Words the marketplace's tabs, filters, sorting and empty states in Urdu. The functions take an
 * already translated label and insert it unchanged, so their sentences are phrased to suit
 * different nouns.
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceCopy } from '@/marketplace/marketplace.copy';

export default {
  title: 'مارکیٹ پلیس',
  types: { recipes: 'ترکیبیں', contexts: 'سیاق', artifacts: 'اثاثے' },
  scopes: { mine: 'میرے', favorites: 'پسندیدہ', enterprise: 'ادارہ' },
  all: 'سب',
  // The label leads and the verb follows, as Urdu word order requires.
  search: (label) => `${label} تلاش کریں…`,
  clearSearch: 'تلاش صاف کریں',
  sort: { popular: 'مقبول', newest: 'تازہ ترین', trending: 'رجحان میں', rating: 'بہترین درجہ بندی' },
  enterpriseEmpty: 'آپ کے ادارے کے ساتھ ابھی کچھ شیئر نہیں ہوا۔',
  loading: 'لوڈ ہو رہا ہے…',
  // The query is printed first although it is the second argument; the label goes in brackets at
  // the end.
  emptySearch: (label, query) => `”${query}“ سے ملتے جلتے نتائج نہیں (${label})`,
  emptyType: (label) => `ابھی ${label} موجود نہیں`,
  emptyDescription: 'منتظم کے شائع کرنے پر مارکیٹ پلیس کا عوامی مواد یہاں نظر آئے گا۔',
  // Shares its label argument with emptyFavoritesDescription, which gives the longer explanation
  // beneath the same subject.
  emptyFavorites: (label) => `ابھی پسندیدہ ${label} موجود نہیں`,
  emptyFavoritesDescription: (label) => `پسندیدہ ${label} آپ یہاں دیکھ سکیں گے۔`,
  artifact: {
    retry: 'دوبارہ کوشش',
    noPublic: 'ابھی کوئی عوامی اثاثہ نہیں',
    noPublicDescription:
      'اثاثے وہ تعاملی HTML، React، SVG یا Mermaid تخلیقات ہیں جو آپ کی چیٹس میں بنتی ہیں۔',
  },
} satisfies Translation<typeof getMarketplaceCopy>;
