/*
 * Supplies Hindi wording for marketplace cards: category names, favourite actions, and the
 * accessibility labels and counters for recipes, contexts and artifacts.
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceCardTexts } from '@/marketplace/marketplaceCards.copy';

/**
 * Category keys such as `market_intelligence` and `customer_success` are identifiers in
 * snake_case; converting them to the camelCase used by other keys would break the match with the
 * copy type.
 */
export default {
  recipeCategories: {
    writing: 'लेखन',
    coding: 'कोडिंग',
    analysis: 'विश्लेषण',
    learning: 'पढ़ाई',
    business: 'व्यवसाय',
    creative: 'रचनात्मक',
    productivity: 'उत्पादकता',
    image: 'इमेज',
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
    personal: 'व्यक्तिगत',
    content: 'सामग्री',
  },
  common: {
    favorite: 'पसंदीदा बनाएँ',
    unfavorite: 'पसंदीदा से हटाएँ',
    featured: 'चुनिंदा',
    anonymous: 'अनाम',
  },
  recipe: {
    aria: (title) => `रेसिपी: ${title}`,
    agent: 'एजेंट',
    // No singular branch is needed, because "बार" keeps its form: 1 gives "1 बार इस्तेमाल" and 5
    // gives "5 बार इस्तेमाल".
    uses: (count) => `${count} बार इस्तेमाल`,
  },
  context: {
    aria: (name) => `संदर्भ: ${name}`,
    // "दस्तावेज़" is the same for one or many, so the count is simply put in front.
    documentCount: (count) => `${count} दस्तावेज़`,
    addFavorite: 'पसंदीदा में जोड़ें',
    removeFavorite: 'पसंदीदा से हटाएँ',
    communityKnowledgeBase: 'समुदाय का एक नॉलेज बेस',
    dataCategory: 'डेटा और विश्लेषण',
    equipped: 'जोड़ा गया',
  },
  artifact: {
    views: (count) => `${count} बार देखा गया`,
  },
} satisfies Translation<typeof getMarketplaceCardTexts>;
