/*
 * Translates messages about sign-in, sign-out and language changes, keyed by the English text.
 */
import type { Translation } from '@/i18n/copy';
import type { serviceTexts } from '@/services/serviceTexts.copy';

/**
 * “Please sign in again.” is also the start of a longer key that adds that the user's writing is
 * kept. They are separate entries, so a change of tone has to be made in both.
 */
export default {
  'SSO required': 'SSO मार्फत साइन इन गर्नुपर्छ',
  'Your organization requires SSO. Please sign in via SSO.':
    'तपाईंको संस्थामा SSO मार्फत मात्र साइन इन गर्न मिल्छ। कृपया SSO बाट साइन इन गर्नुहोस्।',
  'Failed to update language': 'भाषा परिवर्तन गर्न सकिएन',
  'Signed out on this device': 'यो डिभाइसबाट साइन आउट भयो',
  'You were signed out': 'तपाईं साइन आउट हुनुभयो',
  'Please sign in again.': 'कृपया फेरि साइन इन गर्नुहोस्।',
  'Please sign in again. What you were writing waits here.':
    'कृपया फेरि साइन इन गर्नुहोस्। तपाईंले लेख्दै गरेको कुरा यहीँ छ।',
  'The service couldn’t be reached, so other devices may still be signed in.':
    'सेवासम्म पुग्न सकिएन, त्यसैले अरू डिभाइसहरू अझै साइन इन हुन सक्छन्।',
} satisfies Translation<typeof serviceTexts>;
