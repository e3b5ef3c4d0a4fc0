/*
 * Maps English voice-call messages to Spanish, mostly connection, sending and start-up failures
 * plus a few notes on which voice mode offers a feature. The English sentence itself is the key,
 * so a message is found by its exact wording. The values are fixed strings with no placeholders,
 * and the object holds no state.
 */
import type { Translation } from '@/i18n/copy';
import type { gptLiveTexts } from '@/voice/gpt/gptLiveTexts.copy';

/**
 * A key has to match the English source character for character, including the final full stop;
 * changing one makes it a different key. Names such as GPT-Live, Gemini Live and TestFlight stay
 * untranslated on both sides, while "Settings" becomes "Ajustes".
 */
export default {
  'A voice command was rejected. Check the chat before relying on the answer.':
    'Se rechazó una orden de voz. Revisa el chat antes de fiarte de la respuesta.',
  'Camera input is available with Gemini Live.': 'La cámara está disponible con Gemini Live.',
  'Could not establish an audio connection.': 'No se pudo establecer una conexión de audio.',
  'Could not negotiate the voice connection.': 'No se pudo negociar la conexión de voz.',
  'Could not send text to voice.': 'No se pudo enviar el texto a la voz.',
  'Could not send the voice update.': 'No se pudo enviar la actualización a la voz.',
  'Could not start GPT-Live.': 'No se pudo iniciar GPT-Live.',
  'Could not update voice sources.': 'No se pudieron actualizar las fuentes de la voz.',
  'GPT-Live needs a newer version of the app. Update from TestFlight, or switch to Gemini Live in Settings.':
    'GPT-Live necesita una versión más reciente de la app. Actualiza desde TestFlight o cambia a Gemini Live en Ajustes.',
  'Lookup sources': 'Fuentes consultadas',
  'Screen sharing is available with Gemini Live.': 'Compartir pantalla está disponible con Gemini Live.',
  'Voice connection lost. Start a new call to continue.':
    'Se perdió la conexión de voz. Inicia otra llamada para continuar.',
  'Voice failed.': 'La voz falló.',
} satisfies Translation<typeof gptLiveTexts>;
