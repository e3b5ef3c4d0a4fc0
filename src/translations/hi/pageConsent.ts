/*
 * Words the Hindi consent question for a page, the abilities it may ask for, and a warning that it
 * can pass on what it reads.
 */
import type { getPageConsentCopy } from '@/canvas/copy/pageConsent.copy';
import type { Translation } from '@/i18n/copy';

export default {
  // The abilities below are phrases, not sentences, so they can stand as what "इसकी" refers to.
  question: (page) => `क्या “${page}” को इसकी अनुमति दें?`,
  assistant: 'आपके नाम से असिस्टेंट से पूछना',
  contexts: 'आपके संदर्भ पढ़ना',
  meetings: 'आपकी मीटिंग पढ़ना',
  pictures: 'इस चैट की निजी तस्वीरें और फ़ाइलें देखना',
  storage: 'इसमें सेव की गई आपकी चीज़ें पढ़ना और बदलना',
  warning: 'पेज जो पढ़ता है, उसे आगे भेज सकता है। अनुमति तभी दें, जब आपको उस पर भरोसा हो।',
  allow: 'अनुमति दें',
  refuse: 'अनुमति न दें',
} satisfies Translation<typeof getPageConsentCopy>;
