/*
 * Hindi names for context categories, source types, connection targets and refresh schedules, each
 * group keyed by an identifier. Two keys may share one Hindi word, as folder and mailfolder do, so
 * a label cannot be mapped back to its key.
 */
import type { getContextVocabulary } from '@/contexts/contextVocabulary.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Each schedule has a short and a full form: '24h' is "रोज़" in short and "हर 24 घंटे में" in
 * full. Both are fixed text, so a new interval needs its own entry.
 */
export default {
  categories: {
    development: 'डेवलपमेंट',
    marketing: 'मार्केटिंग',
    design: 'डिज़ाइन',
    legal: 'कानूनी',
    finance: 'वित्त',
    education: 'शिक्षा',
    science: 'विज्ञान',
    health: 'स्वास्थ्य',
    business: 'व्यवसाय',
    writing: 'लेखन',
    data: 'डेटा और विश्लेषण',
    other: 'अन्य',
    general: 'सामान्य',
  },
  sourceTypes: {
    page: 'वेब पेज',
    sitemap: 'साइटमैप',
    webhook: 'पुश स्रोत',
  },
  targetKinds: {
    folder: 'फ़ोल्डर',
    file: 'फ़ाइल',
    repo: 'रिपॉज़िटरी',
    database: 'डेटाबेस',
    page: 'पेज',
    team: 'टीम',
    channel: 'चैनल',
    label: 'लेबल',
    mailfolder: 'फ़ोल्डर',
  },
  schedules: {
    '1h': {
      short: 'हर घंटे',
      full: 'हर घंटे',
    },
    '6h': {
      short: 'हर 6 घंटे',
      full: 'हर 6 घंटे में',
    },
    '24h': {
      short: 'रोज़',
      full: 'हर 24 घंटे में',
    },
    '7d': {
      short: 'हर हफ़्ते',
      full: 'हर 7 दिन में',
    },
  },
} satisfies Translation<typeof getContextVocabulary>;
