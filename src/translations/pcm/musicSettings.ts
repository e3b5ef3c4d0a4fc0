/*
 * Pidgin guidance for music generation, in which an optional length note is built separately and
 * passed into the main hint.
 */
import type { Translation } from '@/i18n/copy';
import type { getMusicSettingsCopy } from '@/media/settings/musicSettings.copy';

export default {
  // The leading space matters because hint joins this directly to "length": 30 gives "length
  // (reach like 30s for this model), tempo".
  limit: (seconds) => ` (reach like ${seconds}s for this model)`,
  hint: (limit) =>
    `Na inside your prompt you go talk the length${limit}, tempo, key, genre and whether na instrumental or e get vocals (like “upbeat instrumental lo-fi loop, 90 BPM”). Lyria no get separate settings for these ones — na MP3 e dey return. If you want make e sing particular words, put dem under [Verse] / [Chorus] tags. No mention real song, artist or band: Google no dey gree.`,
  generate: 'Make music',
  disabledByPolicy: 'Your company policy don off music generation.',
} satisfies Translation<typeof getMusicSettingsCopy>;
