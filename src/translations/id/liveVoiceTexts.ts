/*
 * Maps English messages around a live voice session to Indonesian: a call already active, a lost
 * session, and an app too old for one of the voice services.
 */
import type { Translation } from '@/i18n/copy';
import type { liveVoiceTexts } from '@/voice/engine/liveVoiceTexts.copy';

/**
 * The long key's dash becomes a semicolon in its translation; a value may be restyled this way,
 * but the key must stay as written.
 */
export default {
  'End the active voice call first.': 'Akhiri dulu panggilan suara yang aktif.',
  'GPT-Live needs a rebuilt app — this call is using Gemini Live. Update from TestFlight, or pick Gemini Live in Settings to hide this.':
    'GPT-Live memerlukan aplikasi versi baru; panggilan ini memakai Gemini Live. Perbarui dari TestFlight, atau pilih Gemini Live di Pengaturan untuk menyembunyikan pesan ini.',
  'Responding…': 'Menjawab…',
  'Session lost': 'Sesi terputus',
  'The live session dropped. Tap to reconnect.': 'Sesi langsung terputus. Ketuk untuk menghubungkan ulang.',
  'Voice Conversation': 'Percakapan suara',
} satisfies Translation<typeof liveVoiceTexts>;
