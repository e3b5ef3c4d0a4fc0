/*
 * Names kinds of unsent work in Hindi, under two headings: may be lost, or waits on this device.
 */
import type { Translation } from '@/i18n/copy';
import type { getUnsentWorkCopy } from '@/services/unsentWork.copy';

/**
 * Both headings end in a colon, so the kinds are phrases without a full stop that can follow
 * either.
 */
export default {
  mayBeLost: 'अभी सेव नहीं हुआ है और खो सकता है:',
  waitsHere: 'आपके दोबारा साइन इन करने तक इसी डिवाइस पर रहेगा:',
  kinds: {
    call: 'वॉइस कॉल में हुई बातचीत',
    canvas: 'कैनवास का टेक्स्ट',
    dictation: 'जो आपने अभी बोलकर लिखवाया',
    form: 'आपका लिखा या चुना हुआ कुछ',
    message: 'एक मैसेज जो भेजा नहीं गया',
    plan: 'प्लान में आपके बदलाव',
    recording: 'मीटिंग की रिकॉर्डिंग',
    upload: 'फ़ाइलें जो अभी अपलोड हो रही हैं',
  },
} satisfies Translation<typeof getUnsentWorkCopy>;
