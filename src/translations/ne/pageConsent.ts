/*
 * Asks in Nepali whether a page may use the user's data or act in their name.
 */
import type { getPageConsentCopy } from '@/canvas/copy/pageConsent.copy';
import type { Translation } from '@/i18n/copy';

export default {
  // Ends in “allow this?”, and the permission texts below are verb phrases in -ने that say what
  // “this” is. A new permission should take the same form.
  question: (page) => `“${page}” लाई यसको अनुमति दिने?`,
  assistant: 'तपाईंको नाममा सहायकलाई सोध्ने',
  contexts: 'तपाईंका सन्दर्भ पढ्ने',
  meetings: 'तपाईंका मिटिङ पढ्ने',
  pictures: 'यस च्याटका निजी तस्बिर र फाइलहरू हेर्ने',
  storage: 'तपाईंले यसमा सेभ गर्नुभएका कुरा पढ्ने र बदल्ने',
  warning: 'पेजले पढेको कुरा अन्यत्र पठाउन सक्छ। यसमाथि भरोसा भए मात्र अनुमति दिनुहोस्।',
  allow: 'अनुमति दिनुहोस्',
  refuse: 'अनुमति नदिनुहोस्',
} satisfies Translation<typeof getPageConsentCopy>;
