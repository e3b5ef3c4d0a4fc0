/*
 * French wording for the video settings: duration, resolution, proportions, sound and the generate
 * button.
 */
import type { Translation } from '@/i18n/copy';
import type { getVideoSettingsCopy } from '@/media/settings/videoSettings.copy';

export default {
  title: 'Paramètres vidéo',
  close: 'Fermer les paramètres vidéo',
  duration: 'Durée',
  // The noun is fixed in the plural, which fits durations from 2 seconds up, for example "8
  // secondes".
  seconds: (count) => `${count} secondes`,
  resolution: 'Résolution',
  fullHd: 'Full HD',
  nativeTier: 'Niveau natif',
  ultraHd: 'Ultra HD',
  aspectRatio: 'Proportions',
  generateAudio: 'Générer l’audio',
  includeAudio: 'Inclure l’audio dans la vidéo',
  // time must already contain its unit, as the sentence adds none.
  estimatedTime: (time) => `Temps de génération estimé : ${time}`,
  generate: 'Générer la vidéo',
  disabledByPolicy: 'La génération de vidéos est désactivée par la politique de votre entreprise.',
} satisfies Translation<typeof getVideoSettingsCopy>;
