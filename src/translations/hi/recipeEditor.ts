/*
 * Holds the Hindi labels for recipe settings and recipe categories, stored under fixed identifiers
 * and checked at compile time only.
 */
import type { Translation } from '@/i18n/copy';
import type { getRecipeEditorCopy } from '@/recipes/recipeEditor.copy';

/**
 * Keys such as market_intelligence are identifiers and stay in English; only the values are shown.
 * Close pairs like coding and development have different labels, so keep them distinguishable.
 */
export default {
  settings: {
    category: 'श्रेणी',
    standard: 'सामान्य',
    defaultModel: 'डिफ़ॉल्ट मॉडल',
  },
  categories: {
    writing: 'लेखन',
    coding: 'कोडिंग',
    analysis: 'विश्लेषण',
    learning: 'पढ़ाई',
    business: 'व्यवसाय',
    creative: 'रचनात्मक',
    productivity: 'उत्पादकता',
    image: 'तस्वीर',
    email: 'ईमेल',
    social: 'सोशल मीडिया',
    calendar: 'कैलेंडर',
    automation: 'ऑटोमेशन',
    development: 'डेवलपमेंट',
    research: 'रिसर्च',
    market_intelligence: 'बाज़ार की जानकारी',
    sales: 'बिक्री',
    customer_success: 'ग्राहक सफलता',
    marketing: 'मार्केटिंग',
    team: 'टीम',
    management: 'प्रबंधन',
    finance: 'वित्त',
    operations: 'संचालन',
    personal: 'निजी',
    content: 'कॉन्टेंट',
  },
} satisfies Translation<typeof getRecipeEditorCopy>;
