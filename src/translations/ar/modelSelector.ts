/*
 * Builds the Arabic text for the model selector: search and filters, attachment limits,
 * favourites, and the detail view of capabilities and uses. Fixed strings sit beside small
 * functions that put a count or a name into a phrase. modelCount is the one entry that goes
 * through the plural helper.
 */
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';
import type { getModelSelectorCopy } from '@/models/selector/modelSelector.copy';

/**
 * Binds the helper to Arabic once, because plural categories differ by language. For whole numbers
 * Arabic treats 1 and 2 separately, then 3 to 10 as few and 11 to 99 as many, with those two
 * ranges judged by the last two digits.
 */
const plural = pluralIn('ar');

/**
 * satisfies gives unannotated parameters such as count and name their types from the English copy,
 * so a changed signature there surfaces here at type check.
 */
export default {
  selector: {
    title: 'لوحة النماذج',
    close: 'إغلاق لوحة النماذج',
    search: 'ابحث في النماذج…',
    // The total sits in brackets after the noun, so نماذج stays plural whatever the count.
    searchAll: (count) => `البحث في كل النماذج (${count})`,
    noFilterResults: 'لا نماذج تطابق التصفية المحددة',
    noMatches: 'لا نماذج تطابق تصفيتك',
    noModels: 'لا نماذج متاحة',
    info: 'معلومات',
  },
  sections: { best: 'الأنسب لهذه الدردشة', favorites: 'المفضلة', recent: 'المستخدمة مؤخرًا', other: 'أخرى' },
  categories: {
    chat: 'دردشة',
    image: 'صورة',
    video: 'فيديو',
    audio: 'صوت',
    music: 'الموسيقى',
  },
  menus: {
    category: (name) => `فئة النموذج: ${name}`,
    // The noun changes with the number: 1 and 2 are written as words without a digit, 5 takes few
    // and gives «5 نماذج», 11 takes many and gives «11 نموذجًا», and 100 takes other and gives
    // «100 نموذج». The templates are filled before plural picks one, so count appears as passed,
    // with no digit grouping.
    modelCount: (count) =>
      plural(count, {
        one: `نموذج واحد`,
        two: `نموذجان`,
        few: `${count} نماذج`,
        many: `${count} نموذجًا`,
        other: `${count} نموذج`,
      }),
    filters: 'التصفية حسب القدرات',
    // Extends the plain filters label with the number in use, so 2 ends in «النشطة: 2».
    activeFilters: (count) => `التصفية حسب القدرات، النشطة: ${count}`,
    noProviders: 'لا مزوّدين في هذه الفئة',
  },
  attachments: {
    unnamed: 'مرفق',
    // A label followed by the number lets 3 and 11 share one form, where a counted noun would need
    // two.
    several: (count) => `المرفقات: ${count}`,
    // The ending of قراءته is singular, for one attachment. count is how many cannot read it, not
    // how many attachments there are, so it cannot decide between this entry and the next.
    cannotReadIt: (count) => `${count} لا يمكنها قراءته`,
    // The ending of قراءتها refers to several attachments; count keeps the meaning it has in
    // cannotReadIt.
    cannotReadThem: (count) => `${count} لا يمكنها قراءتها`,
    cannotReadNote: 'لا يقرأ المرفقات — نص فقط',
  },
  badges: { default: 'افتراضي', active: 'نشط' },
  actions: {
    // Including the name lets the label identify its model when it is read on its own.
    addFavorite: (name) => `إضافة ${name} إلى المفضلة`,
    removeFavorite: (name) => `إزالة ${name} من المفضلة`,
    chooseModel: (name) => `اختيار ${name}`,
  },
  detail: {
    back: 'رجوع',
    more: 'المزيد',
    less: 'أقل',
    bestFor: 'الأنسب لما يلي',
    capabilities: 'القدرات',
    technicalDetails: 'التفاصيل التقنية',
    contextWindow: 'نافذة السياق',
    maxOutput: 'أقصى مخرجات',
    inputTypes: 'أنواع المدخلات',
    outputTypes: 'أنواع المخرجات',
    // رمز stays singular whatever the size, which suits a shortened value such as 128K that plural
    // rules could not classify.
    tokenCount: (size) => `${size} رمز`,
    // Matches actions.chooseModel word for word, so a change of wording belongs in both.
    selectModel: (name) => `اختيار ${name}`,
    defaultModel: 'النموذج الافتراضي',
  },
  modalities: {
    text: 'نص',
    image: 'صورة',
    audio: 'صوت',
    video: 'فيديو',
    file: 'ملف',
  },
  useCases: {
    complexAnalysis: {
      label: 'التحليل المعقّد',
      description: 'حل المشكلات متعددة الخطوات والبحث ومهام الاستدلال العميق',
    },
    imageUnderstanding: {
      label: 'فهم الصور',
      description: 'تحليل الصور والمخططات ولقطات الشاشة والمستندات المرئية',
    },
    creativeImagery: {
      label: 'الصور الإبداعية',
      description: 'إنشاء أعمال فنية ورسوم توضيحية وتصورات بصرية',
    },
    research: { label: 'البحث المباشر', description: 'الوصول إلى المعلومات الآنية والأحداث الجارية' },
    longDocuments: {
      label: 'المستندات الطويلة',
      description: 'معالجة المستندات المطوّلة ومراجعات الكود والأوراق البحثية',
    },
    coding: { label: 'البرمجة', description: 'كتابة الكود وتصحيح الأخطاء وحل المشكلات التقنية' },
    generalChat: { label: 'دردشة عامة', description: 'المحادثات اليومية والأسئلة السريعة' },
    writing: { label: 'الكتابة', description: 'الكتابة الإبداعية والتحرير وصناعة المحتوى' },
    toolUse: { label: 'تكامل الأدوات', description: 'تنفيذ الدوال واستخدام واجهات API والعمليات المنظّمة' },
  },
  capabilityDetails: {
    vision: { label: 'الرؤية', supported: 'يفهم الصور ولقطات الشاشة والمخططات والمستندات ويحللها' },
    reasoning: { label: 'التفكير الموسّع', supported: 'يستدل خطوة بخطوة لحل المشكلات المعقّدة متعددة الخطوات' },
    image_gen: { label: 'إنشاء الصور', supported: 'ينشئ صورًا وأعمالًا فنية ومحتوى مرئيًا من الأوصاف' },
    video_gen: { label: 'فيديو', supported: 'إنشاء الفيديو' },
    audio_output: { label: 'صوت', supported: 'مخرجات صوتية — يمكنه إنشاء كلام' },
    web_search: { label: 'البحث في الويب', supported: 'يمكنه الوصول إلى معلومات آنية من الإنترنت' },
    function_calling: {
      label: 'الأدوات والدوال',
      supported: 'يمكنه استخدام أدوات خارجية وواجهات API وعمليات منظّمة',
    },
  },
} satisfies Translation<typeof getModelSelectorCopy>;
