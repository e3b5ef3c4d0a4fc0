/*
 * German labels for the image generation settings: aspect ratio, resolution and quality, each with
 * its own nested map of options, and a message for when company policy turns image generation off.
 */
import type { Translation } from '@/i18n/copy';
import type { getImageGenerationSettingsCopy } from '@/media/settings/imageSettings.copy';

/**
 * The id standard occurs under both aspect and size, and high under both size and qualityLevel, so
 * an option is identified by its group and id together.
 */
export default {
  title: 'Bildeinstellungen',
  close: 'Bildeinstellungen schließen',
  aspectRatio: 'Seitenverhältnis',
  resolution: 'Auflösung',
  quality: 'Qualität',
  auto: 'Auto',
  generateImage: 'Bild erzeugen',
  enterpriseDisabled: 'Die Bilderzeugung ist durch die Richtlinie deines Unternehmens deaktiviert.',
  aspect: {
    square: 'Quadrat',
    landscape: 'Querformat',
    portrait: 'Hochformat',
    standard: 'Standard',
    photo: 'Foto',
    tallPhoto: 'Hohes Foto',
    instagram: 'Instagram',
    print: 'Druck',
    ultrawide: 'Ultrabreit',
    wide: 'Breit',
  },
  size: { standard: 'Standard', high: 'Hoch', ultra: 'Ultra' },
  qualityLevel: { low: 'Niedrig', medium: 'Mittel', high: 'Hoch' },
} satisfies Translation<typeof getImageGenerationSettingsCopy>;
