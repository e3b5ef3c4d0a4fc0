/*
 * Maps English messages for a live voice call to Indonesian: rejected commands, connection and
 * sending failures, and features that need another voice service or a newer app. Service names
 * stay as they are because they are proper names.
 */
import type { Translation } from '@/i18n/copy';
import type { gptLiveTexts } from '@/voice/gpt/gptLiveTexts.copy';

/**
 * The six “Could not …” keys all become “Gagal …”, which states the failure without a subject. A
 * key includes its final full stop; “Lookup sources” has none because it is a label.
 */
export default {
  'A voice command was rejected. Check the chat before relying on the answer.':
    'Sebuah perintah suara ditolak. Periksa obrolan sebelum mengandalkan jawabannya.',
  'Camera input is available with Gemini Live.': 'Masukan kamera tersedia dengan Gemini Live.',
  'Could not establish an audio connection.': 'Gagal membuat koneksi audio.',
  'Could not negotiate the voice connection.': 'Gagal menegosiasikan koneksi suara.',
  'Could not send text to voice.': 'Gagal mengirim teks ke suara.',
  'Could not send the voice update.': 'Gagal mengirim pembaruan suara.',
  'Could not start GPT-Live.': 'Gagal memulai GPT-Live.',
  'Could not update voice sources.': 'Gagal memperbarui sumber suara.',
  'GPT-Live needs a newer version of the app. Update from TestFlight, or switch to Gemini Live in Settings.':
    'GPT-Live memerlukan aplikasi versi lebih baru. Perbarui dari TestFlight, atau beralih ke Gemini Live di Pengaturan.',
  'Lookup sources': 'Sumber rujukan',
  'Screen sharing is available with Gemini Live.': 'Berbagi layar tersedia dengan Gemini Live.',
  'Voice connection lost. Start a new call to continue.':
    'Koneksi suara terputus. Mulai panggilan baru untuk melanjutkan.',
  'Voice failed.': 'Suara gagal.',
} satisfies Translation<typeof gptLiveTexts>;
