/*
 * Brazilian Portuguese texts for live voice calls, keyed by the English sentence, from blocked
 * starts to dropped sessions.
 */
import type { Translation } from '@/i18n/copy';
import type { liveVoiceTexts } from '@/voice/engine/liveVoiceTexts.copy';

/**
 * Product names stay untranslated inside the values, so the user can match them to what the app
 * and Settings display.
 */
export default {
  'End the active voice call first.': 'Encerre primeiro a chamada de voz ativa.',
  'GPT-Live needs a rebuilt app — this call is using Gemini Live. Update from TestFlight, or pick Gemini Live in Settings to hide this.':
    'O GPT-Live precisa de uma nova versão do app; esta chamada usa o Gemini Live. Atualize pelo TestFlight ou escolha o Gemini Live nas Configurações para ocultar este aviso.',
  'Responding…': 'Respondendo…',
  'Session lost': 'Sessão perdida',
  'The live session dropped. Tap to reconnect.': 'A sessão ao vivo caiu. Toque para reconectar.',
  'Voice Conversation': 'Conversa por voz',
} satisfies Translation<typeof liveVoiceTexts>;
