/*
 * Holds the Urdu text for canvas editing and for the recipe editor with its prompt templates. Most
 * of it is fixed strings, but the line counter goes through a plural helper, so this module has a
 * real runtime import beside the type-only one.
 */
import { pluralIn } from '@/i18n/plural';
import type { SecondarySurfacesCopy } from '@/i18n/secondarySurfaces.copy';

/**
 * Bound to Urdu once when the module loads, then reused on each lineCount call.
 */
const plural = pluralIn('ur');

/**
 * Template entries are keyed by hyphenated ids, which is why those keys are quoted; the ids stay
 * in English.
 */
export default {
  canvas: {
    add: 'شامل کریں',
    addLink: 'لنک شامل کریں',
    removeLink: 'لنک ہٹائیں',
    cancel: 'منسوخ کریں',
    closeTab: 'ٹیب بند کریں',
    diagramError: 'یہ خاکہ نہیں بن سکا',
    renderingDiagram: 'خاکہ بن رہا ہے…',
    writeCode: 'کوڈ لکھیں…',
    writeMarkdown: 'Markdown میں لکھیں…',
    // Both strings are built before plural picks by count; for 3 the candidates are 3 with the
    // singular noun and 3 with the plural.
    lineCount: (count) => plural(count, { one: `${count} سطر`, other: `${count} سطریں` }),
  },
  recipe: {
    chooseIcon: 'آئیکن چنیں',
    selectedIcon: 'منتخب آئیکن',
    chooseTemplate: 'سانچہ چنیں',
    templateSubtitle: 'تیار پرامپٹ سے شروع کریں اور اسے اپنے مطابق ڈھالیں',
    optimizePrompt: 'پرامپٹ بہتر کریں',
    perfectPrompt: 'پرامپٹ نکھاریں',
    preview: 'شکل',
    selection: 'فارمیٹ',
    value: 'تعداد',
    templates: {
      'blog-writer': { name: 'بلاگ نویس', description: 'آپ کے انداز میں، تلاش کے لیے موزوں مضامین' },
      'code-reviewer': { name: 'کوڈ جائزہ کار', description: 'خامیاں اور کوڈ لکھنے کے بہتر طریقے ڈھونڈیں' },
      'market-analyst': { name: 'مارکیٹ تجزیہ کار', description: 'حریف، رجحانات اور مواقع' },
      'brand-namer': { name: 'برانڈ نام ساز', description: 'یاد رہنے والے نام اور نعرے' },
      'slack-email-agent': { name: 'Slack سے ای میل', description: 'اہم پیغامات کے خلاصے ای میل پر' },
      'meeting-summarizer': { name: 'میٹنگ خلاصہ نگار', description: 'آپ کے نوٹس سے فیصلے اور کرنے کے کام' },
    },
  },
} satisfies SecondarySurfacesCopy;
