/*
 * Provides the Urdu text for choosing a model, from search and filters to the detail view. Short
 * labels are strings; texts with a count, name or size are functions, and the model count also
 * goes through the plural helper. useCases pairs a label with a description, while
 * capabilityDetails pairs a label with a sentence saying what a supporting model can do. Keys such
 * as image_gen are identifiers, and their snake_case spelling must stay.
 */
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';
import type { getModelSelectorCopy } from '@/models/selector/modelSelector.copy';

/**
 * Created once at module load and used by modelCount below.
 */
const plural = pluralIn('ur');

export default {
  selector: {
    title: 'ماڈلز کا پینل',
    close: 'ماڈلز کا پینل بند کریں',
    search: 'ماڈلز تلاش کریں…',
    // The noun is fixed in its plural form here, unlike in modelCount.
    searchAll: (count) => `تمام ${count} ماڈلز میں تلاش کریں`,
    noFilterResults: 'کوئی ماڈل منتخب فلٹرز کے مطابق نہیں',
    noMatches: 'کوئی ماڈل آپ کے فلٹرز کے مطابق نہیں',
    noModels: 'کوئی ماڈل دستیاب نہیں',
    info: 'معلومات',
  },
  sections: {
    best: 'اس چیٹ کے لیے بہترین',
    favorites: 'پسندیدہ',
    recent: 'حالیہ استعمال شدہ',
    other: 'دیگر',
  },
  categories: {
    chat: 'چیٹ',
    image: 'تصویر',
    video: 'ویڈیو',
    audio: 'آڈیو',
    music: 'موسیقی',
  },
  menus: {
    category: (name) => `ماڈل کا زمرہ: ${name}`,
    // The same count picks the noun and is printed, so 1 gives the singular form and 12 the
    // plural.
    modelCount: (count) => plural(count, { one: `${count} ماڈل`, other: `${count} ماڈلز` }),
    filters: 'صلاحیت کے فلٹرز',
    // The number follows the filter label and describes how many are active, so the phrase can be
    // read on its own.
    activeFilters: (count) => `صلاحیت کے فلٹرز، ${count} فعال`,
    noProviders: 'اس زمرے میں کوئی فراہم کنندہ نہیں',
  },
  attachments: {
    unnamed: 'اٹیچمنٹ',
    // Meant for more than one attachment, since the noun is fixed in the plural; unnamed covers an
    // attachment without a name.
    several: (count) => `${count} اٹیچمنٹس`,
    // count is the number of models that can't read the attachment, not the number of attachments;
    // the pronoun is singular.
    cannotReadIt: (count) => `${count} اسے نہیں پڑھ سکتے`,
    // Differs from cannotReadIt only in the pronoun, which is plural for several attachments.
    cannotReadThem: (count) => `${count} انہیں نہیں پڑھ سکتے`,
    cannotReadNote: 'اٹیچمنٹس نہیں پڑھ سکتا — صرف متن',
  },
  badges: { default: 'طے شدہ', active: 'فعال' },
  actions: {
    // This and removeFavorite differ in postposition as well as verb, so neither can be made by
    // swapping one word.
    addFavorite: (name) => `${name} کو پسندیدہ میں شامل کریں`,
    removeFavorite: (name) => `${name} کو پسندیدہ سے ہٹائیں`,
    chooseModel: (name) => `${name} چنیں`,
  },
  detail: {
    back: 'واپس',
    more: 'مزید',
    less: 'کم',
    bestFor: 'ان کے لیے بہترین',
    capabilities: 'صلاحیتیں',
    technicalDetails: 'تکنیکی تفصیلات',
    contextWindow: 'سیاق کی گنجائش',
    maxOutput: 'زیادہ سے زیادہ آؤٹ پٹ',
    inputTypes: 'ان پٹ کی اقسام',
    outputTypes: 'آؤٹ پٹ کی اقسام',
    // size is printed as received, so any shortening such as 128K has to happen before the call.
    tokenCount: (size) => `${size} ٹوکنز`,
    selectModel: (name) => `${name} منتخب کریں`,
    defaultModel: 'طے شدہ ماڈل',
  },
  modalities: {
    text: 'متن',
    image: 'تصویر',
    audio: 'آڈیو',
    video: 'ویڈیو',
    file: 'فائل',
  },
  useCases: {
    complexAnalysis: {
      label: 'پیچیدہ تجزیہ',
      description: 'کئی مراحل والے مسائل کا حل، تحقیق اور گہرا استدلال',
    },
    imageUnderstanding: {
      label: 'تصاویر کی سمجھ',
      description: 'تصاویر، خاکوں، اسکرین شاٹس اور بصری دستاویزات کا تجزیہ',
    },
    creativeImagery: { label: 'تخلیقی تصاویر', description: 'فن پارے، تصویری خاکے اور بصری تصورات بنائیں' },
    research: { label: 'تازہ تحقیق', description: 'تازہ ترین معلومات اور حالاتِ حاضرہ تک رسائی' },
    longDocuments: {
      label: 'طویل دستاویزات',
      description: 'طویل دستاویزات، کوڈ کے جائزوں اور تحقیقی مقالوں پر کام',
    },
    coding: { label: 'کوڈنگ', description: 'کوڈ لکھنا، خامیاں دور کرنا اور تکنیکی مسائل کا حل' },
    generalChat: { label: 'عام چیٹ', description: 'روزمرہ گفتگو اور فوری سوالات' },
    writing: { label: 'تحریر', description: 'تخلیقی تحریر، تدوین اور مواد کی تیاری' },
    toolUse: { label: 'ٹولز کا انضمام', description: 'فنکشنز چلانا، APIs کا استعمال اور منظم کارروائیاں' },
  },
  capabilityDetails: {
    vision: {
      label: 'بصارت',
      supported: 'تصاویر، اسکرین شاٹس، خاکے اور دستاویزات سمجھ کر ان کا تجزیہ کر سکتا ہے',
    },
    reasoning: {
      label: 'طویل سوچ بچار',
      supported: 'پیچیدہ، کئی مراحل والے مسائل مرحلہ وار استدلال سے حل کرتا ہے',
    },
    image_gen: { label: 'تصویر سازی', supported: 'بیان سے تصاویر، فن پارے اور بصری مواد بنا سکتا ہے' },
    video_gen: { label: 'ویڈیو', supported: 'ویڈیو سازی' },
    audio_output: { label: 'آڈیو', supported: 'صوتی آؤٹ پٹ — بول کر سنا سکتا ہے' },
    web_search: { label: 'ویب تلاش', supported: 'انٹرنیٹ سے تازہ ترین معلومات لے سکتا ہے' },
    function_calling: {
      label: 'ٹولز اور فنکشنز',
      supported: 'بیرونی ٹولز، APIs اور منظم کارروائیاں استعمال کر سکتا ہے',
    },
  },
} satisfies Translation<typeof getModelSelectorCopy>;
