/*
 * Holds the texts for choosing an image's aspect ratio, size and quality, with the names of the
 * options grouped by setting.
 */
import { defineCopy } from '@/i18n/copy';

export const getImageGenerationSettingsCopy = defineCopy('imageSettings', {
  title: 'Image settings',
  close: 'Close image settings',
  aspectRatio: 'Aspect ratio',
  resolution: 'Resolution',
  quality: 'Quality',
  auto: 'Auto',
  generateImage: 'Generate image',
  enterpriseDisabled: 'Image generation is disabled by your enterprise policy.',
  aspect: {
    square: 'Square',
    landscape: 'Landscape',
    portrait: 'Portrait',
    standard: 'Standard',
    photo: 'Photo',
    tallPhoto: 'Tall photo',
    instagram: 'Instagram',
    print: 'Print',
    ultrawide: 'Ultrawide',
    wide: 'Wide',
  },
  size: {
    standard: 'Standard',
    high: 'High',
    ultra: 'Ultra',
  },
  qualityLevel: {
    low: 'Low',
    medium: 'Medium',
    high: 'High',
  },
});

/**
 * Derived from the function's result, so code that uses a text removed above no longer compiles.
 */
export type ImageSettingsCopy = ReturnType<typeof getImageGenerationSettingsCopy>;
