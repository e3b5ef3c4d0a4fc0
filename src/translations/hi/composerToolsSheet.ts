/*
 * Hindi text for the composer's tools sheet, including its planning choices. planLabels and
 * planBlurbs share the keys off, auto and thorough, so a planning level needs an entry in both: a
 * short name and a sentence on how it behaves.
 */
import type { getComposerToolsSheetCopy } from '@/chat/composer/tools/composerToolsSheet.copy';
import type { Translation } from '@/i18n/copy';

export default {
  composer: 'मैसेज',
  sendingWith: 'साथ में जाएगा',
  add: 'जोड़ें',
  open: 'खोलें',
  done: 'हो गया',
  beforeIPlan: 'प्लान बनाने से पहले',
  yourContexts: 'आपके संदर्भ',
  yourMeetings: 'आपकी मीटिंग',
  favoritesAndYours: 'पसंदीदा और आपकी',
  noRecipesTitle: 'अभी कोई रेसिपी नहीं',
  // An adjective with no plural form, so 1 and 5 read alike apart from the number.
  connected: (count) => `${count} कनेक्टेड`,
  // बाकी does not inflect either, which keeps this free of a singular branch.
  pending: (count) => `${count} बाकी`,
  planLabels: {
    off: 'कभी नहीं',
    auto: 'ज़रूरत पड़ने पर',
    thorough: 'विस्तार से',
  },
  planBlurbs: {
    off: 'तुरंत ड्राफ़्ट बनेगा। हर अंदाज़ा फिर भी अनुमान के तौर पर दिखेगा।',
    auto: 'सिर्फ़ वही, जिसका जवाब आपके संदर्भों, मीटिंग और फ़ाइलों में नहीं है।',
    thorough: 'ज़्यादा सवाल, ज़्यादा सटीक प्लान। बार-बार होने वाले काम के लिए सबसे अच्छा।',
  },
} satisfies Translation<typeof getComposerToolsSheetCopy>;
