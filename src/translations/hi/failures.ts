/*
 * Hindi explanations for common failures, such as lost access, being signed out or offline.
 */
import type { Translation } from '@/i18n/copy';
import type { getFailuresCopy } from '@/i18n/failures.copy';

export default {
  gone: 'हो सकता है कि इसे मिटा दिया गया हो।',
  notAllowed: 'आपके पास इसकी पहुँच नहीं है।',
  signedOut: 'कृपया फिर से साइन इन करें।',
  offline: 'इंटरनेट कनेक्शन जाँचें और फिर कोशिश करें।',
  notSaved: 'सेव नहीं हुआ',
  readOnly: 'अब आप इसमें बदलाव नहीं कर सकते।',
  // The limit counts characters and is passed in: 500 reads as over the 500-character limit,
  // followed by a request to shorten.
  tooLong: (limit) => `यह ${limit} अक्षरों की सीमा से ज़्यादा है। इसे छोटा करें।`,
} satisfies Translation<typeof getFailuresCopy>;
