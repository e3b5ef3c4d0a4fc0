/*
 * Translates general chat phrases into Nepali, from attachments and sources to generation progress
 * and errors. The English phrase is the key, so it must match character for character, including
 * the single-character ellipsis in the progress labels.
 */
import type { chatTexts } from '@/i18n/chatTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Keys containing an apostrophe use double quotes to avoid escaping. The error texts differ in
 * what they ask for: wait while another reply is being written, simply try again, or try again
 * with another model.
 */
export default {
  Attachment: 'संलग्न फाइल',
  'Please review the attached files.': 'कृपया संलग्न फाइलहरू हेर्नुहोस्।',
  "I'll choose": 'म आफैँ रोज्छु',
  'The turn could not finish.': 'यो काम पूरा हुन सकेन।',
  'A reply is still being written in this chat. Wait until it is done, then send your message again.':
    'यो च्याटमा अहिले एउटा जवाफ लेखिँदै छ। त्यो पूरा भएपछि आफ्नो सन्देश फेरि पठाउनुहोस्।',
  "That didn't go through. Please try again.": 'यो पठाउन सकिएन। कृपया फेरि प्रयास गर्नुहोस्।',
  "Couldn't reach the server.": 'सर्भरसँग सम्पर्क हुन सकेन।',
  'New Chat': 'नयाँ च्याट',
  'Failed to create chat': 'च्याट बनाउन सकिएन।',
  Unknown: 'अज्ञात',
  'Something went wrong. Please try again or switch to a different model.':
    'केही गडबड भयो। कृपया फेरि प्रयास गर्नुहोस् वा अर्को मोडेल छान्नुहोस्।',
  'Generated image — open fullscreen': 'AI ले बनाएको तस्बिर — फुल स्क्रिनमा खोल्नुहोस्',
  'Copy message': 'सन्देश कपी गर्नुहोस्',
  Queued: 'पालो पर्खँदै',
  'In context': 'ध्यानमा लिइयो',
  Source: 'स्रोत',
  Document: 'कागजात',
  Meeting: 'मिटिङ',
  'Your Documents': 'तपाईंका कागजात',
  'Generating image…': 'तस्बिर बन्दै छ…',
  'Generating video…': 'भिडियो बन्दै छ…',
  'Generating music…': 'सङ्गीत बन्दै छ…',
} satisfies Translation<typeof chatTexts>;
