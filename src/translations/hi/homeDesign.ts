/*
 * Supplies the Hindi wording for a home screen: starter cards, a resume entry, and a meetings area
 * with its empty state. Each starter card pairs a short label and a detail line with a longer
 * prompt written in the user's voice. The object is plain data, checked at compile time against
 * the copy type by `satisfies`.
 */
import type { getHomeDesignCopy } from '@/chat/home/homeDesign.copy';
import type { Translation } from '@/i18n/copy';

/**
 * `researchPrompt` and `writePrompt` end in a colon and a space so that a topic can follow
 * directly; trimming them would glue the two together. `focusPrompt` is a complete request and
 * needs nothing added.
 */
export default {
  forYou: 'आपके लिए',
  focus: 'दिन की योजना बनाएँ',
  focusDetail: 'तय करें कि आज सबसे ज़रूरी क्या है',
  focusPrompt:
    'आज के दिन की योजना बनाने में मेरी मदद करें। पूछें कि मेरे सामने कौन-से काम हैं, फिर सबसे ज़रूरी तीन चुनने में मदद करें।',
  research: 'किसी विषय पर रिसर्च करें',
  researchDetail: 'स्रोतों के साथ साफ़ जानकारी पाएँ',
  researchPrompt: 'इस विषय पर रिसर्च करें और स्रोतों के साथ मुख्य बातें बताएँ: ',
  write: 'कुछ लिखें',
  writeDetail: 'कच्चे विचार से पहला ड्राफ़्ट बनाएँ',
  writePrompt: 'इसका पहला ड्राफ़्ट लिखने में मेरी मदद करें: ',
  resume: 'जहाँ छोड़ा था, वहीं से आगे बढ़ें',
  sourceDetail: 'चुनें कि जवाब किन स्रोतों पर आधारित हों',
  empty: 'आगे कुछ तय नहीं है',
  emptyDetail: 'आपके कैलेंडर की अगली मीटिंग यहाँ दिखेंगी।',
  newMeeting: 'नई मीटिंग',
  explore: 'शुरू करने के तरीके',
  close: 'बंद करें',
  allMeetings: 'सभी मीटिंग',
} satisfies Translation<typeof getHomeDesignCopy>;
