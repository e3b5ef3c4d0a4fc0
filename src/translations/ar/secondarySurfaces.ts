/*
 * Supplies Arabic text for the canvas and for recipe editing, including prompt template names and
 * descriptions. lineCount is the one entry that depends on a number, and it goes through the
 * plural helper.
 */
import { pluralIn } from '@/i18n/plural';
import type { SecondarySurfacesCopy } from '@/i18n/secondarySurfaces.copy';

/**
 * Fixes the helper to Arabic, whose noun forms depend on more than singular and plural.
 */
const plural = pluralIn('ar');

/**
 * Keys under templates, such as 'blog-writer', are identifiers and stay in English; translating
 * one would detach the text from its template.
 */
export default {
  canvas: {
    add: 'إضافة',
    addLink: 'إضافة رابط',
    removeLink: 'إزالة الرابط',
    cancel: 'إلغاء',
    closeTab: 'إغلاق علامة التبويب',
    diagramError: 'تعذّر رسم هذا المخطط',
    renderingDiagram: 'جارٍ رسم المخطط…',
    writeCode: 'اكتب الكود…',
    writeMarkdown: 'اكتب بتنسيق Markdown…',
    // 2 gives «سطران» with no digit, 7 gives «7 أسطر», 25 gives «25 سطرًا» and 100 gives «100
    // سطر». 103 goes back to few, because the last two digits decide.
    lineCount: (count) =>
      plural(count, {
        one: `سطر واحد`,
        two: `سطران`,
        few: `${count} أسطر`,
        many: `${count} سطرًا`,
        other: `${count} سطر`,
      }),
  },
  recipe: {
    chooseIcon: 'اختيار أيقونة',
    selectedIcon: 'الأيقونة المحددة',
    chooseTemplate: 'اختر قالبًا',
    templateSubtitle: 'ابدأ من موجّه جاهز وعدّله كما تحب',
    optimizePrompt: 'تحسين الموجّه',
    perfectPrompt: 'إتقان الموجّه',
    preview: 'الشكل',
    selection: 'التنسيق',
    value: 'العدد',
    templates: {
      'blog-writer': { name: 'كاتب المدونات', description: 'مقالات بأسلوبك ملائمة لمحركات البحث' },
      'code-reviewer': { name: 'مراجع الكود', description: 'اكتشف الأخطاء وطرقًا أنظف لكتابة الكود' },
      'market-analyst': { name: 'محلل السوق', description: 'المنافسون والاتجاهات والفرص' },
      'brand-namer': { name: 'مبتكر الأسماء التجارية', description: 'أسماء لا تُنسى مع عبارات ترويجية' },
      'slack-email-agent': { name: 'من Slack إلى البريد', description: 'موجزات بريدية بالرسائل المهمة' },
      'meeting-summarizer': { name: 'ملخِّص الاجتماعات', description: 'القرارات وبنود العمل من ملاحظاتك' },
    },
  },
} satisfies SecondarySurfacesCopy;
