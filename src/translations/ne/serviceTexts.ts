import type { Translation } from '@/i18n/copy';
import type { serviceTexts } from '@/services/serviceTexts.copy';

export default {
  'SSO required': 'SSO मार्फत साइन इन गर्नुपर्छ',
  'Your organization requires SSO. Please sign in via SSO.':
    'तपाईंको संस्थामा SSO मार्फत मात्र साइन इन गर्न मिल्छ। कृपया SSO बाट साइन इन गर्नुहोस्।',
  'Failed to update language': 'भाषा परिवर्तन गर्न सकिएन',
} satisfies Translation<typeof serviceTexts>;
