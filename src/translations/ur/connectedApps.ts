/*
 * Provides Urdu text for connecting, disconnecting and browsing apps. Strings that depend on an
 * app name, a search or a number are functions, and the app count also goes through the shared
 * plural helper. Category keys such as 'developer-tools' are identifiers and stay in English;
 * their values are what gets translated.
 */
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';
import type { getConnectedAppsCopy } from '@/marketplace/connectedApps.copy';

/**
 * Bound once when the module loads, so the results formatter reuses one Urdu plural chooser.
 */
const plural = pluralIn('ur');

export default {
  // The name comes first because the Urdu verb ends the phrase.
  connectApp: (name) => `${name} منسلک کریں`,
  disconnectApp: (name) => `${name} منقطع کریں`,
  cancelConnection: (name) => `${name} کو منسلک کرنا روکیں`,
  disconnect: 'منقطع کریں',
  pending: 'زیرِ التوا',
  refresh: 'تازہ کریں',
  marketplace: {
    title: 'منسلک ٹولز',
    close: 'منسلک ٹولز بند کریں',
    searchPlaceholder: 'ایپس تلاش کریں',
    integrations: 'ایپس کے زمرے',
    filters: { connected: 'منسلک', clear: 'تلاش صاف کریں' },
    categoryLabels: {
      all: 'تمام زمرے',
      productivity: 'پیداواریت',
      communication: 'مواصلات',
      'developer-tools': 'ڈیولپر ٹولز',
      'project-management': 'پروجیکٹ کا انتظام',
      storage: 'اسٹوریج',
      crm: 'گاہکوں سے تعلقات',
      social: 'سوشل میڈیا',
      design: 'ڈیزائن',
      support: 'کسٹمر سپورٹ',
      finance: 'مالیات',
    },
    // count chooses the singular or plural noun, while formatted is what gets printed. The two
    // must describe the same number: 1200 with '1,200' prints '1,200' before the plural noun.
    results: (count, formatted) => plural(count, { one: `${formatted} ایپ`, other: `${formatted} ایپس` }),
    failedToLoad: 'ایپس لوڈ نہیں ہو سکیں۔',
    noToolsFound: 'کوئی ایپ نہیں ملی',
    noResultsFor: (search) => `”${search}“ سے ملتا کچھ نہیں۔`,
    noToolsInCategory: 'اس زمرے میں ابھی کوئی ایپ نہیں۔',
  },
} satisfies Translation<typeof getConnectedAppsCopy>;
