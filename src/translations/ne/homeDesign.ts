/*
 * Holds Nepali copy for a home view with suggestions for planning, research and writing, plus
 * upcoming meetings. Those suggestions pair a title and a detail line with a longer prompt.
 */
import type { getHomeDesignCopy } from '@/chat/home/homeDesign.copy';
import type { Translation } from '@/i18n/copy';

/**
 * researchPrompt and writePrompt end in a colon and a space so that a topic can follow directly;
 * trimming them would run the two together. focusPrompt is complete as it stands.
 */
export default {
  forYou: 'तपाईंका लागि',
  focus: 'दिनको योजना बनाउनुहोस्',
  focusDetail: 'आज सबैभन्दा जरुरी के हो, तय गर्नुहोस्',
  focusPrompt:
    'आजको दिनको योजना बनाउन मलाई मद्दत गर्नुहोस्। मेरा कामहरू के-के छन् सोध्नुहोस्, अनि सबैभन्दा जरुरी तीनवटा छान्न मद्दत गर्नुहोस्।',
  research: 'कुनै विषयमा अनुसन्धान गर्नुहोस्',
  researchDetail: 'स्रोतसहित स्पष्ट जानकारी पाउनुहोस्',
  researchPrompt: 'यो विषयमा अनुसन्धान गरेर स्रोतसहित मुख्य कुरा बताउनुहोस्: ',
  write: 'केही लेख्नुहोस्',
  writeDetail: 'सामान्य विचारबाट पहिलो मस्यौदा बनाउनुहोस्',
  writePrompt: 'यसको पहिलो मस्यौदा लेख्न मलाई मद्दत गर्नुहोस्: ',
  resume: 'छोडेकै ठाउँबाट अगाडि बढ्नुहोस्',
  sourceDetail: 'जवाफ कुन स्रोतमा आधारित हुने, छान्नुहोस्',
  empty: 'अहिले केही तय छैन',
  emptyDetail: 'तपाईंको क्यालेन्डरका आगामी मिटिङ यहाँ देखिनेछन्।',
  newMeeting: 'नयाँ मिटिङ',
  explore: 'सुरु गर्ने तरिका',
  close: 'बन्द गर्नुहोस्',
  allMeetings: 'सबै मिटिङ',
} satisfies Translation<typeof getHomeDesignCopy>;
