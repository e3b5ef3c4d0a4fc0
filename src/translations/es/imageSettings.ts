/*
 * Holds the Spanish labels for image generation settings, grouped by aspect ratio, size and
 * quality level beside the general titles and the policy notice.
 */
import type { Translation } from '@/i18n/copy';
import type { getImageGenerationSettingsCopy } from '@/media/settings/imageSettings.copy';

/**
 * The nested groups keep equal keys apart: "high" is "Alta" under both size and qualityLevel, and
 * "standard" appears under both aspect and size, so a label must be read through its group.
 */
export default {
  title: 'Ajustes de imagen',
  close: 'Cerrar los ajustes de imagen',
  aspectRatio: 'Relación de aspecto',
  resolution: 'Resolución',
  quality: 'Calidad',
  auto: 'Automático',
  generateImage: 'Generar imagen',
  enterpriseDisabled: 'La política de tu empresa ha desactivado la generación de imágenes.',
  aspect: {
    square: 'Cuadrado',
    landscape: 'Horizontal',
    portrait: 'Vertical',
    standard: 'Estándar',
    photo: 'Foto',
    tallPhoto: 'Foto vertical',
    instagram: 'Instagram',
    print: 'Impresión',
    ultrawide: 'Ultrapanorámico',
    wide: 'Panorámico',
  },
  size: { standard: 'Estándar', high: 'Alta', ultra: 'Ultra' },
  qualityLevel: { low: 'Baja', medium: 'Media', high: 'Alta' },
} satisfies Translation<typeof getImageGenerationSettingsCopy>;
