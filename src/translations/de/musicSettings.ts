/*
 * Provides German texts for generating music, including a long hint on what the prompt controls.
 * The two functions fit together: the phrase built by limit is shaped to be passed into hint.
 */
import type { Translation } from '@/i18n/copy';
import type { getMusicSettingsCopy } from '@/media/settings/musicSettings.copy';

export default {
  // The leading space and the brackets belong to the result, because hint places it directly after
  // "Länge". For 30 seconds, hint then begins "Länge (bis zu ~30 s bei diesem Modell), Tempo".
  limit: (seconds) => ` (bis zu ~${seconds} s bei diesem Modell)`,
  // Adds no space before limit. The tags [Verse] and [Chorus] stay in English inside the German
  // text because they are quoted as literal prompt syntax.
  hint: (limit) =>
    `Länge${limit}, Tempo, Tonart, Genre und ob instrumental oder mit Gesang steuerst du im Prompt (z. B. „ein beschwingter instrumentaler Lo-Fi-Loop, 90 BPM“). Lyria hat dafür keine eigenen Parameter – es liefert ein MP3. Soll ein bestimmter Text gesungen werden, setze ihn unter die Tags [Verse] / [Chorus]. Nenne keine echten Songs, Künstler oder Bands: Das lehnt Google ab.`,
  generate: 'Musik erzeugen',
  disabledByPolicy: 'Die Musikerzeugung ist durch die Richtlinie deines Unternehmens deaktiviert.',
} satisfies Translation<typeof getMusicSettingsCopy>;
