/*
 * Holds Hindi text for the video settings panel: length, resolution, aspect ratio, sound and the
 * generate action.
 */
import type { Translation } from '@/i18n/copy';
import type { getVideoSettingsCopy } from '@/media/settings/videoSettings.copy';

export default {
  title: 'वीडियो सेटिंग',
  close: 'वीडियो सेटिंग बंद करें',
  duration: 'अवधि',
  // सेकंड is the same for one and many, so 8 gives “8 सेकंड”.
  seconds: (count) => `${count} सेकंड`,
  resolution: 'रिज़ॉल्यूशन',
  fullHd: 'फ़ुल HD',
  nativeTier: 'मूल स्तर',
  ultraHd: 'अल्ट्रा HD',
  aspectRatio: 'आस्पेक्ट रेशियो',
  generateAudio: 'ऑडियो बनाएँ',
  includeAudio: 'वीडियो में आवाज़ भी हो',
  // The time arrives as finished text, unit included, because none is added here.
  estimatedTime: (time) => `बनने का अनुमानित समय: ${time}`,
  generate: 'वीडियो बनाएँ',
  disabledByPolicy: 'आपके संगठन की नीति के तहत वीडियो बनाना बंद है।',
} satisfies Translation<typeof getVideoSettingsCopy>;
