/*
 * Builds the Malay help text for music generation, along with the button label and the policy
 * message.
 */
import type { Translation } from '@/i18n/copy';
import type { getMusicSettingsCopy } from '@/media/settings/musicSettings.copy';

export default {
  // The leading space belongs to the result, because hint joins it directly to "Panjang".
  limit: (seconds) => ` (sehingga ~${seconds} s untuk model ini)`,
  // Expects the text from limit, not a number: limit(30) makes the sentence start "Panjang
  // (sehingga ~30 s untuk model ini), tempo".
  hint: (limit) =>
    `Panjang${limit}, tempo, nada, genre dan pilihan instrumental atau vokal ditentukan dalam prom anda (cth. “ulangan lo-fi instrumental yang rancak, 90 BPM”). Lyria tiada parameter berstruktur untuk perkara ini — ia menghasilkan MP3. Untuk menyanyikan lirik tertentu, letakkannya di bawah tag [Verse] / [Chorus]. Jangan sebut nama lagu, artis atau kumpulan sebenar: Google akan menolaknya.`,
  generate: 'Jana muzik',
  disabledByPolicy: 'Penjanaan muzik dimatikan oleh dasar perusahaan anda.',
} satisfies Translation<typeof getMusicSettingsCopy>;
