/*
 * Words marketplace cards in Nepali: recipe categories, favourite controls, and the counts and
 * accessible names for recipes, contexts and artifacts. Counts and titles are inserted by
 * functions.
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceCardTexts } from '@/marketplace/marketplaceCards.copy';

/**
 * Category keys are identifiers, so market_intelligence and customer_success keep their
 * underscores while their labels are ordinary words.
 */
export default {
  recipeCategories: {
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
    calendar: 'क्यालेन्डर',
    automation: 'अटोमेसन',
    development: 'डेभलपमेन्ट',
    research: 'अनुसन्धान',
    market_intelligence: 'बजार जानकारी',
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
  common: {
    favorite: 'मनपर्नेमा राख्नुहोस्',
    unfavorite: 'मनपर्नेबाट हटाउनुहोस्',
    featured: 'विशेष',
    anonymous: 'अज्ञात',
  },
  recipe: {
    // The prefix tells a screen reader user what kind of item the title belongs to.
    aria: (title) => `रेसिपी: ${title}`,
    agent: 'एजेन्ट',
    // पटक means “times”: 12 gives “12 पटक प्रयोग”.
    uses: (count) => `${count} पटक प्रयोग`,
  },
  context: {
    aria: (name) => `सन्दर्भ: ${name}`,
    documentCount: (count) => `${count} कागजात`,
    addFavorite: 'मनपर्नेमा थप्नुहोस्',
    removeFavorite: 'मनपर्नेबाट हटाउनुहोस्',
    communityKnowledgeBase: 'समुदायको एउटा नलेज बेस',
    dataCategory: 'डेटा र विश्लेषण',
    equipped: 'जोडिएको',
  },
  artifact: {
    // पटक stays the same after a number, so 1 and 40 need no separate forms.
    views: (count) => `${count} पटक हेरिएको`,
  },
} satisfies Translation<typeof getMarketplaceCardTexts>;
