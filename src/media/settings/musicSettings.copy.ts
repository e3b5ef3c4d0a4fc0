/*
 * Holds the texts for generating music, where length and style are described in the prompt.
 */
import { defineCopy } from '@/i18n/copy';

export const getMusicSettingsCopy = defineCopy('musicSettings', {
  // Starts with a space because `hint` puts it directly after a word: `Length (up to ~30s for this
  // model), tempo`.
  limit: (seconds: number) => ` (up to ~${seconds}s for this model)`,
  hint: (limit: string) =>
    `Length${limit}, tempo, key, genre and instrumental-vs-vocals are steered in your prompt (e.g. “an upbeat instrumental lo-fi loop, 90 BPM”). Lyria has no structured parameters for these — it returns an MP3. To have specific words sung, put them under [Verse] / [Chorus] tags. Don’t name a real song, artist or band: Google refuses those.`,
  generate: 'Generate Music',
  disabledByPolicy: 'Music generation is disabled by your enterprise policy.',
});
