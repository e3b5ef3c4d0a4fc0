/*
 * Maps English voice-call messages to Malay, using the English sentence itself as the lookup key.
 */
import type { Translation } from '@/i18n/copy';
import type { liveVoiceTexts } from '@/voice/engine/liveVoiceTexts.copy';

/**
 * Keys repeat the English text character for character, so even replacing the single-character "…"
 * in "Responding…" with three dots produces a different key.
 */
export default {
  'End the active voice call first.': 'Tamatkan panggilan suara yang aktif dahulu.',
  'GPT-Live needs a rebuilt app — this call is using Gemini Live. Update from TestFlight, or pick Gemini Live in Settings to hide this.':
    'GPT-Live memerlukan binaan aplikasi baharu — panggilan ini menggunakan Gemini Live. Kemas kini melalui TestFlight, atau pilih Gemini Live dalam Tetapan untuk menyembunyikan mesej ini.',
  'Responding…': 'Menjawab…',
  'Session lost': 'Sesi terputus',
  'The live session dropped. Tap to reconnect.': 'Sesi langsung terputus. Ketik untuk menyambung semula.',
  'Voice Conversation': 'Perbualan suara',
} satisfies Translation<typeof liveVoiceTexts>;
