/*
 * Labels image generation settings in Nepali: aspect ratios, resolution sizes and quality levels,
 * plus a message for when an organization's policy blocks generation.
 */
import type { Translation } from '@/i18n/copy';
import type { getImageGenerationSettingsCopy } from '@/media/settings/imageSettings.copy';

/**
 * standard occurs under both aspect and size, and high under both size and qualityLevel, so a
 * label has to be looked up within its own group.
 */
export default {
  title: 'तस्बिर सेटिङ',
  close: 'तस्बिर सेटिङ बन्द गर्नुहोस्',
  aspectRatio: 'आकार अनुपात',
  resolution: 'रिजोलुसन',
  quality: 'गुणस्तर',
  auto: 'अटो',
  generateImage: 'तस्बिर बनाउनुहोस्',
  enterpriseDisabled: 'तपाईंको संस्थाको नीतिले तस्बिर बनाउन रोकेको छ।',
  aspect: {
    square: 'वर्गाकार',
    landscape: 'तेर्सो',
    portrait: 'ठाडो',
    standard: 'सामान्य',
    photo: 'फोटो',
    tallPhoto: 'अग्लो फोटो',
    instagram: 'Instagram',
    print: 'प्रिन्ट',
    ultrawide: 'अति चौडा',
    wide: 'चौडा',
  },
  size: {
    standard: 'सामान्य',
    high: 'उच्च',
    ultra: 'अल्ट्रा',
  },
  qualityLevel: {
    low: 'न्यून',
    medium: 'मध्यम',
    high: 'उच्च',
  },
} satisfies Translation<typeof getImageGenerationSettingsCopy>;
