/*
 * Maps English live voice session messages to Spanish, using the English text as the key.
 */
import type { Translation } from '@/i18n/copy';
import type { liveVoiceTexts } from '@/voice/engine/liveVoiceTexts.copy';

/**
 * The long GPT-Live key contains an em dash and must stay exactly as written, although its Spanish
 * value uses a semicolon instead. Punctuation may differ in the value, never in the key.
 */
export default {
  'End the active voice call first.': 'Finaliza primero la llamada de voz activa.',
  'GPT-Live needs a rebuilt app — this call is using Gemini Live. Update from TestFlight, or pick Gemini Live in Settings to hide this.':
    'GPT-Live necesita una versión nueva de la app; esta llamada usa Gemini Live. Actualiza desde TestFlight o elige Gemini Live en Ajustes para ocultar este aviso.',
  'Responding…': 'Respondiendo…',
  'Session lost': 'Sesión perdida',
  'The live session dropped. Tap to reconnect.': 'La sesión en directo se cortó. Toca para reconectar.',
  'Voice Conversation': 'Conversación de voz',
} satisfies Translation<typeof liveVoiceTexts>;
