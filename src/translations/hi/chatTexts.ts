/*
 * Hindi text for general chat use: sending failures, message states, source labels and media being
 * generated. The English sentence is the key, so editing the English source means editing the key
 * here too, while the Hindi value can change alone. satisfies reports a mismatch with chatTexts at
 * compile time.
 */
import type { chatTexts } from '@/i18n/chatTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Keys holding an apostrophe are in double quotes. One-word keys such as Queued need no quotes,
 * but are still case-sensitive English text.
 */
export default {
  Attachment: 'अटैचमेंट',
  'Please review the attached files.': 'कृपया अटैच की गई फ़ाइलें देखें।',
  "I'll choose": 'मैं चुन लूँगा',
  'The turn could not finish.': 'यह काम पूरा नहीं हो सका।',
  'A reply is still being written in this chat. Wait until it is done, then send your message again.':
    'इस चैट में अभी एक जवाब लिखा जा रहा है। उसके पूरा होने पर अपना मैसेज फिर से भेजें।',
  "That didn't go through. Please try again.": 'यह नहीं भेजा जा सका। कृपया फिर कोशिश करें।',
  "Couldn't reach the server.": 'सर्वर से संपर्क नहीं हो सका।',
  'New Chat': 'नई चैट',
  'Failed to create chat': 'चैट नहीं बनाई जा सकी।',
  Unknown: 'अज्ञात',
  'Something went wrong. Please try again or switch to a different model.':
    'कुछ गड़बड़ हो गई। कृपया फिर कोशिश करें या कोई दूसरा मॉडल चुनें।',
  'Generated image — open fullscreen': 'AI से बनी इमेज — फ़ुल स्क्रीन में खोलें',
  'Copy message': 'मैसेज कॉपी करें',
  Queued: 'कतार में',
  'In context': 'ध्यान में ले लिया गया',
  Source: 'स्रोत',
  Document: 'दस्तावेज़',
  Meeting: 'मीटिंग',
  'Your Documents': 'आपके दस्तावेज़',
  'Generating image…': 'इमेज बन रही है…',
  'Generating video…': 'वीडियो बन रहा है…',
  'Generating music…': 'संगीत बन रहा है…',
} satisfies Translation<typeof chatTexts>;
