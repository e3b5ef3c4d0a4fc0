/*
 * Supplies the Bengali labels for the recipe editor's settings and for the categories a recipe can
 * be filed under.
 */
import type { Translation } from '@/i18n/copy';
import type { getRecipeEditorCopy } from '@/recipes/recipeEditor.copy';

/**
 * Category keys are identifiers, some with underscores, and stay in English. The labels are all
 * different, including close pairs such as ব্যবস্থাপনা for management and পরিচালনা for operations;
 * keep them so, or two choices would look the same.
 */
export default {
  settings: {
    category: 'বিভাগ',
    standard: 'সাধারণ',
    defaultModel: 'ডিফল্ট মডেল',
  },
  categories: {
    writing: 'লেখালেখি',
    coding: 'কোডিং',
    analysis: 'বিশ্লেষণ',
    learning: 'শেখা',
    business: 'ব্যবসা',
    creative: 'সৃজনশীল',
    productivity: 'উৎপাদনশীলতা',
    image: 'ছবি',
    email: 'ইমেল',
    social: 'সোশ্যাল মিডিয়া',
    calendar: 'ক্যালেন্ডার',
    automation: 'অটোমেশন',
    development: 'ডেভেলপমেন্ট',
    research: 'রিসার্চ',
    market_intelligence: 'বাজার বিশ্লেষণ',
    sales: 'বিক্রয়',
    customer_success: 'গ্রাহক সাফল্য',
    marketing: 'মার্কেটিং',
    team: 'টিম',
    management: 'ব্যবস্থাপনা',
    finance: 'অর্থ',
    operations: 'পরিচালনা',
    personal: 'ব্যক্তিগত',
    content: 'কনটেন্ট',
  },
} satisfies Translation<typeof getRecipeEditorCopy>;
