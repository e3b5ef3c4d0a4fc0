/*
 * Supplies Indonesian wording for the music settings: a length note, the hint with a slot for it,
 * and the button and policy texts.
 */
import type { Translation } from '@/i18n/copy';
import type { getMusicSettingsCopy } from '@/media/settings/musicSettings.copy';

export default {
  // Begins with a space because hint joins its argument straight onto “Durasi”: 30 gives “Durasi
  // (hingga ~30 dtk untuk model ini), tempo…”.
  limit: (seconds) => ` (hingga ~${seconds} dtk untuk model ini)`,
  // An empty limit leaves “Durasi, tempo…”, with no stray space.
  hint: (limit) =>
    `Durasi${limit}, tempo, nada dasar, genre, serta instrumental atau vokal diatur lewat prompt Anda (mis. “loop lo-fi instrumental yang ceria, 90 BPM”). Lyria tidak punya parameter khusus untuk itu; hasilnya berupa MP3. Agar lirik tertentu dinyanyikan, tulis di bawah tag [Verse] / [Chorus]. Jangan sebut lagu, artis, atau band sungguhan: Google menolaknya.`,
  generate: 'Buat musik',
  disabledByPolicy: 'Pembuatan musik dinonaktifkan oleh kebijakan perusahaan Anda.',
} satisfies Translation<typeof getMusicSettingsCopy>;
