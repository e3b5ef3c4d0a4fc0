/*
 * Nigerian Pidgin labels for picture generation settings, grouped by aspect ratio, size and
 * quality level.
 */
import type { Translation } from '@/i18n/copy';
import type { getImageGenerationSettingsCopy } from '@/media/settings/imageSettings.copy';

/**
 * Repeated keys belong to separate groups: standard occurs under aspect and size, high under size
 * and qualityLevel. Each can be reworded without touching the other, but a lookup must go through
 * the right group.
 */
export default {
  title: 'Picture settings',
  close: 'Close picture settings',
  aspectRatio: 'Aspect ratio',
  resolution: 'Resolution',
  quality: 'Quality',
  auto: 'Auto',
  generateImage: 'Make picture',
  enterpriseDisabled: 'Your company policy don off picture generation.',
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
  size: { standard: 'Standard', high: 'High', ultra: 'Ultra' },
  qualityLevel: { low: 'Low', medium: 'Medium', high: 'High' },
} satisfies Translation<typeof getImageGenerationSettingsCopy>;
