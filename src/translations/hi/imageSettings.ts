/*
 * Holds the Hindi labels for image generation settings, grouped into aspect ratios, sizes and
 * quality levels beside the panel's own title and buttons. The groups are nested because they
 * reuse key names.
 */
import type { Translation } from '@/i18n/copy';
import type { getImageGenerationSettingsCopy } from '@/media/settings/imageSettings.copy';

/**
 * `standard` occurs under both `aspect` and `size`, and `high` under both `size` and
 * `qualityLevel`, so flattening the groups would make keys collide even though the Hindi words
 * currently agree.
 */
export default {
  title: 'इमेज सेटिंग',
  close: 'इमेज सेटिंग बंद करें',
  aspectRatio: 'आस्पेक्ट रेशियो',
  resolution: 'रिज़ॉल्यूशन',
  quality: 'क्वालिटी',
  auto: 'ऑटो',
  generateImage: 'इमेज बनाएँ',
  enterpriseDisabled: 'आपके संगठन की नीति के तहत इमेज बनाना बंद है।',
  aspect: {
    square: 'चौकोर',
    landscape: 'लैंडस्केप',
    portrait: 'पोर्ट्रेट',
    standard: 'स्टैंडर्ड',
    photo: 'फ़ोटो',
    tallPhoto: 'लंबी फ़ोटो',
    instagram: 'Instagram',
    print: 'प्रिंट',
    ultrawide: 'अल्ट्रावाइड',
    wide: 'चौड़ा',
  },
  size: {
    standard: 'स्टैंडर्ड',
    high: 'ज़्यादा',
    ultra: 'अल्ट्रा',
  },
  qualityLevel: {
    low: 'कम',
    medium: 'मध्यम',
    high: 'ज़्यादा',
  },
} satisfies Translation<typeof getImageGenerationSettingsCopy>;
