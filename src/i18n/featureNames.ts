import type { UiLocale } from './locales';

/** The name of the library of generated and uploaded files, for all texts. */
export const MEDIA_LIBRARY_NAMES: Record<UiLocale, string> = {
  en: 'Library',
  es: 'Biblioteca multimedia',
  fr: 'Médiathèque',
  bn: 'মিডিয়া সংগ্রহ',
  ru: 'Медиатека',
  id: 'Koleksi media',
  de: 'Medienbibliothek',
  pcm: 'Media collection',
  ne: 'मिडिया सङ्ग्रह',
  hi: 'मीडिया संग्रह',
  ur: 'میڈیا مجموعہ',
  ms: 'Koleksi media',
  'pt-BR': 'Biblioteca de mídia',
  ar: 'مكتبة الوسائط',
  ja: 'メディアライブラリ',
  'zh-CN': '媒体库',
};

/** The name of the place for shared recipes, contexts and artifacts, for all texts. */
export const MARKETPLACE_NAMES: Record<UiLocale, string> = {
  en: 'Marketplace',
  es: 'Mercado',
  fr: 'Place de marché',
  bn: 'মার্কেটপ্লেস',
  ru: 'Маркетплейс',
  id: 'Pasar',
  de: 'Marktplatz',
  pcm: 'Market',
  ne: 'मार्केटप्लेस',
  hi: 'मार्केटप्लेस',
  ur: 'مارکیٹ پلیس',
  ms: 'Pasaran',
  'pt-BR': 'Mercado',
  ar: 'السوق',
  ja: 'マーケットプレイス',
  'zh-CN': '市场',
};

const names = MARKETPLACE_NAMES;

/** The action that opens the marketplace. Some languages write its name in lower case within a phrase. */
export const MARKETPLACE_BROWSE_LABELS: Record<UiLocale, string> = {
  en: `Browse ${names.en}`,
  es: `Explorar el ${names.es.toLowerCase()}`,
  fr: `Parcourir la ${names.fr.toLowerCase()}`,
  bn: `${names.bn} দেখুন`,
  ru: `Открыть ${names.ru.toLowerCase()}`,
  id: `Jelajahi ${names.id.toLowerCase()}`,
  de: `${names.de} durchsuchen`,
  pcm: `Check ${names.pcm.toLowerCase()}`,
  ne: `${names.ne} हेर्नुहोस्`,
  hi: `${names.hi} देखें`,
  ur: `${names.ur} دیکھیں`,
  ms: `Lihat ${names.ms.toLowerCase()}`,
  'pt-BR': `Explorar o ${names['pt-BR'].toLowerCase()}`,
  ar: `استعرض ${names.ar}`,
  ja: `${names.ja}を見る`,
  'zh-CN': `浏览${names['zh-CN']}`,
};
