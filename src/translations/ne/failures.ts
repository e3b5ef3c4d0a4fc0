/*
 * Words the reasons for a failed action in Nepali, from deleted items to lost connections.
 */
import type { Translation } from '@/i18n/copy';
import type { getFailuresCopy } from '@/i18n/failures.copy';

export default {
  gone: 'यो मेटाइएको हुन सक्छ।',
  notAllowed: 'तपाईंलाई यसको पहुँच छैन।',
  signedOut: 'कृपया फेरि साइन इन गर्नुहोस्।',
  offline: 'इन्टरनेट जडान जाँचेर फेरि प्रयास गर्नुहोस्।',
  notSaved: 'सेभ भएन',
  readOnly: 'अब तपाईं यसमा परिवर्तन गर्न सक्नुहुन्न।',
  // limit counts characters: 120 yields “यो 120 अक्षरको सीमाभन्दा बढी छ।”, then a request to
  // shorten the text.
  tooLong: (limit) => `यो ${limit} अक्षरको सीमाभन्दा बढी छ। यसलाई छोट्याउनुहोस्।`,
} satisfies Translation<typeof getFailuresCopy>;
