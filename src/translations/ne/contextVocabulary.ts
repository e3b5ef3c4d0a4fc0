/*
 * Maps fixed identifiers for categories, source types, target kinds and schedules to Nepali
 * labels.
 */
import type { getContextVocabulary } from '@/contexts/contextVocabulary.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Keys are identifiers and stay in English. Schedules carry two wordings: '24h' is “दैनिक” in
 * short form but “हरेक 24 घण्टामा” in full, while '1h' reads the same in both. folder and
 * mailfolder share one label but are separate keys, so both entries are needed.
 */
export default {
  categories: {
    development: 'डेभलपमेन्ट',
    marketing: 'मार्केटिङ',
    design: 'डिजाइन',
    legal: 'कानुनी',
    finance: 'वित्त',
    education: 'शिक्षा',
    science: 'विज्ञान',
    health: 'स्वास्थ्य',
    business: 'व्यवसाय',
    writing: 'लेखन',
    data: 'डेटा र विश्लेषण',
    other: 'अन्य',
    general: 'सामान्य',
  },
  sourceTypes: {
    page: 'वेब पेज',
    sitemap: 'साइटम्याप',
    webhook: 'पुस स्रोत',
  },
  targetKinds: {
    folder: 'फोल्डर',
    file: 'फाइल',
    repo: 'रिपोजिटरी',
    database: 'डेटाबेस',
    page: 'पेज',
    team: 'टोली',
    channel: 'च्यानल',
    label: 'लेबल',
    mailfolder: 'फोल्डर',
  },
  schedules: {
    '1h': {
      short: 'हरेक घण्टा',
      full: 'हरेक घण्टा',
    },
    '6h': {
      short: 'हरेक 6 घण्टा',
      full: 'हरेक 6 घण्टामा',
    },
    '24h': {
      short: 'दैनिक',
      full: 'हरेक 24 घण्टामा',
    },
    '7d': {
      short: 'साप्ताहिक',
      full: 'हरेक 7 दिनमा',
    },
  },
} satisfies Translation<typeof getContextVocabulary>;
