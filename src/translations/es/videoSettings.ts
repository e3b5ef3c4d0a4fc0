/*
 * Spanish labels for the video generation settings, with two small functions for the entries that
 * include a value.
 */
import type { Translation } from '@/i18n/copy';
import type { getVideoSettingsCopy } from '@/media/settings/videoSettings.copy';

export default {
  title: 'Ajustes de vídeo',
  close: 'Cerrar los ajustes de vídeo',
  duration: 'Duración',
  // The number goes in front of a fixed plural noun, so 8 gives '8 segundos'.
  seconds: (count) => `${count} segundos`,
  resolution: 'Resolución',
  fullHd: 'Full HD',
  nativeTier: 'Nivel nativo',
  ultraHd: 'Ultra HD',
  aspectRatio: 'Relación de aspecto',
  generateAudio: 'Generar audio',
  includeAudio: 'Incluir audio en el vídeo',
  // The time is inserted as given, so it must arrive already formatted for display.
  estimatedTime: (time) => `Tiempo estimado de generación: ${time}`,
  generate: 'Generar vídeo',
  disabledByPolicy: 'La política de tu empresa ha desactivado la generación de vídeos.',
} satisfies Translation<typeof getVideoSettingsCopy>;
