/*
 * Bengali wording for marketplace cards: recipe categories, favourite actions, accessibility
 * labels and usage counts. Category names such as market_intelligence and customer_success use
 * underscores and have to stay so to match the copy type.
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceCardTexts } from '@/marketplace/marketplaceCards.copy';

export default {
  recipeCategories: {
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
    research: 'গবেষণা',
    market_intelligence: 'বাজার বিশ্লেষণ',
    sales: 'বিক্রয়',
    customer_success: 'গ্রাহক সাফল্য',
    marketing: 'মার্কেটিং',
    team: 'টিম',
    management: 'ব্যবস্থাপনা',
    finance: 'অর্থ',
    operations: 'পরিচালনা',
    personal: 'ব্যক্তিজীবন',
    content: 'কনটেন্ট',
  },
  common: {
    favorite: 'পছন্দের তালিকায় যোগ করুন',
    unfavorite: 'পছন্দের তালিকা থেকে সরান',
    featured: 'বিশেষ',
    anonymous: 'বেনামি',
  },
  recipe: {
    // The type word stands before the title so the label says what kind of card it is.
    aria: (title) => `রেসিপি: ${title}`,
    agent: 'এজেন্ট',
    // Counts of times take "বার", not the item counter "টি": 12 gives "12 বার ব্যবহৃত".
    uses: (count) => `${count} বার ব্যবহৃত`,
  },
  context: {
    aria: (name) => `প্রসঙ্গ: ${name}`,
    // Documents are things, so the counter here is "টি": 4 gives "4টি ডকুমেন্ট".
    documentCount: (count) => `${count}টি ডকুমেন্ট`,
    addFavorite: 'পছন্দের তালিকায় যোগ করুন',
    removeFavorite: 'পছন্দের তালিকা থেকে সরান',
    communityKnowledgeBase: 'কমিউনিটির একটি নলেজ বেস',
    dataCategory: 'ডেটা ও বিশ্লেষণ',
    equipped: 'যুক্ত আছে',
  },
  artifact: {
    views: (count) => `${count} বার দেখা হয়েছে`,
  },
} satisfies Translation<typeof getMarketplaceCardTexts>;
