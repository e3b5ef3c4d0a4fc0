/*
 * Provides the Spanish texts for music generation settings, where a length limit can be built as a
 * fragment and placed inside a longer hint.
 */
import type { Translation } from '@/i18n/copy';
import type { getMusicSettingsCopy } from '@/media/settings/musicSettings.copy';

export default {
  // The leading space is needed because hint puts the fragment directly after "La duración".
  limit: (seconds) => ` (hasta ~${seconds} s con este modelo)`,
  // Takes the finished fragment, not a number of seconds. With 30, limit yields " (hasta ~30 s con
  // este modelo)", so the hint begins "La duración (hasta ~30 s con este modelo), el tempo". The
  // tags [Verse] and [Chorus] stay in English because they are to be typed literally.
  hint: (limit) =>
    `La duración${limit}, el tempo, la tonalidad, el género y si es instrumental o cantada se indican en el prompt (p. ej., “un loop lo-fi instrumental y animado, 90 BPM”). Lyria no tiene parámetros para ello: devuelve un MP3. Para que se cante una letra concreta, ponla bajo las etiquetas [Verse] / [Chorus]. No nombres canciones, artistas ni grupos reales: Google los rechaza.`,
  generate: 'Generar música',
  disabledByPolicy: 'La política de tu empresa ha desactivado la generación de música.',
} satisfies Translation<typeof getMusicSettingsCopy>;
