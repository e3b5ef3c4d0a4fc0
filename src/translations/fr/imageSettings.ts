/*
 * French labels for the image generation settings, with option names grouped by aspect ratio, size
 * and quality level.
 */
import type { Translation } from '@/i18n/copy';
import type { getImageGenerationSettingsCopy } from '@/media/settings/imageSettings.copy';

/**
 * Size and quality options are feminine ("Élevée", "Basse") to agree with "Résolution" and
 * "Qualité". The key standard occurs under both aspect and size, and high under both size and
 * qualityLevel, so an option needs its group to be identified.
 */
export default {
  title: 'Paramètres d’image',
  close: 'Fermer les paramètres d’image',
  aspectRatio: 'Proportions',
  resolution: 'Résolution',
  quality: 'Qualité',
  auto: 'Auto',
  generateImage: 'Générer l’image',
  enterpriseDisabled: 'La génération d’images est désactivée par la politique de votre entreprise.',
  aspect: {
    square: 'Carré',
    landscape: 'Paysage',
    portrait: 'Portrait',
    standard: 'Standard',
    photo: 'Photo',
    tallPhoto: 'Photo verticale',
    instagram: 'Instagram',
    print: 'Impression',
    ultrawide: 'Ultralarge',
    wide: 'Large',
  },
  size: { standard: 'Standard', high: 'Élevée', ultra: 'Ultra' },
  qualityLevel: { low: 'Basse', medium: 'Moyenne', high: 'Élevée' },
} satisfies Translation<typeof getImageGenerationSettingsCopy>;
