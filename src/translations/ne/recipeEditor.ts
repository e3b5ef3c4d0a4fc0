/*
 * Names the recipe settings and categories in Nepali.
 */
import type { Translation } from '@/i18n/copy';
import type { getRecipeEditorCopy } from '@/recipes/recipeEditor.copy';

/**
 * The category entry under settings is the caption of the field, while categories holds the names
 * of its possible values. Keys such as market_intelligence and customer_success are identifiers,
 * so only the text on the right may be reworded.
 */
export default {
  settings: {
    category: 'श्रेणी',
    standard: 'सामान्य',
    defaultModel: 'डिफल्ट मोडेल',
  },
  categories: {
    writing: 'लेखन',
    coding: 'कोडिङ',
    analysis: 'विश्लेषण',
    learning: 'सिकाइ',
    business: 'व्यवसाय',
    creative: 'सिर्जनात्मक',
    productivity: 'उत्पादकत्व',
    image: 'तस्बिर',
    email: 'इमेल',
    social: 'सामाजिक सञ्जाल',
    calendar: 'पात्रो',
    automation: 'अटोमेसन',
    development: 'डेभलपमेन्ट',
    research: 'अनुसन्धान',
    market_intelligence: 'बजारको जानकारी',
    sales: 'बिक्री',
    customer_success: 'ग्राहक सफलता',
    marketing: 'मार्केटिङ',
    team: 'टोली',
    management: 'व्यवस्थापन',
    finance: 'वित्त',
    operations: 'सञ्चालन',
    personal: 'व्यक्तिगत',
    content: 'सामग्री',
  },
} satisfies Translation<typeof getRecipeEditorCopy>;
