/*
 * Names the chat modes in Hindi, with an extra explanatory hint for `build` and `deck`, whose
 * short labels say less about what they produce.
 */
import type { Translation } from '@/i18n/copy';
import type { getModeLabelsCopy } from '@/models/modes/modeLabels.copy';

export default {
  title: 'मोड',
  browseAll: 'सभी मॉडल देखें',
  forThisMessage: 'इस मैसेज के लिए',
  chat: 'चैट',
  thinking: 'सोच-विचार',
  plan: 'प्लान बनाएँ',
  image: 'इमेज',
  video: 'वीडियो',
  music: 'संगीत',
  speech: 'आवाज़',
  research: 'रिसर्च',
  build: 'बिल्ड',
  deck: 'प्रेज़ेंटेशन',
  buildHint: 'साइट, ऐप या काम करने वाला प्रोटोटाइप',
  deckHint: 'इस बातचीत से बनी स्लाइड',
} satisfies Translation<typeof getModeLabelsCopy>;
