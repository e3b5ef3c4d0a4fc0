/*
 * Translates chat labels and error messages into Nepali, taking its set of keys from the Hindi
 * table.
 */
import type hindi from '@/translations/hi/texts/chat';

/**
 * Keys with an apostrophe use the straight ' and are therefore in double quotes; a curly ’ would
 * make a different key. “Turn” is rendered as काम, the work being done, since a literal
 * translation would mean little to a reader.
 */
const texts: Record<keyof typeof hindi, string> = {
  Attachment: 'संलग्न फाइल',
  'Please review the attached files.': 'कृपया संलग्न फाइलहरू हेर्नुहोस्।',
  "I'll choose": 'म आफैँ रोज्छु',
  'The turn could not finish.': 'यो काम पूरा हुन सकेन।',
  "That didn't go through. Please try again.": 'यो पठाउन सकिएन। कृपया फेरि प्रयास गर्नुहोस्।',
  "Couldn't reach the server.": 'सर्भरसँग सम्पर्क हुन सकेन।',
  'New Chat': 'नयाँ च्याट',
  'Failed to create chat': 'च्याट बनाउन सकिएन।',
  Unknown: 'अज्ञात',
  'Something went wrong. Please try again or switch to a different model.':
    'केही गडबड भयो। कृपया फेरि प्रयास गर्नुहोस् वा अर्को मोडेल छान्नुहोस्।',
};

export default texts;
