/*
 * French texts for the state of a live voice call, keyed by the full English wording and without
 * markers.
 */
import type { Translation } from '@/i18n/copy';
import type { liveVoiceTexts } from '@/voice/engine/liveVoiceTexts.copy';

/**
 * Only the keys must keep the English punctuation, including the long dash; the French values may
 * be punctuated freely, as the semicolon in the rebuilt-app message shows.
 */
export default {
  'End the active voice call first.': 'Terminez d’abord l’appel vocal en cours.',
  'GPT-Live needs a rebuilt app — this call is using Gemini Live. Update from TestFlight, or pick Gemini Live in Settings to hide this.':
    'GPT-Live nécessite une nouvelle version de l’appli ; cet appel utilise Gemini Live. Mettez-la à jour depuis TestFlight, ou choisissez Gemini Live dans les paramètres pour masquer ce message.',
  'Responding…': 'Réponse en cours…',
  'Session lost': 'Session perdue',
  'The live session dropped. Tap to reconnect.':
    'La session en direct a été coupée. Touchez pour vous reconnecter.',
  'Voice Conversation': 'Conversation vocale',
} satisfies Translation<typeof liveVoiceTexts>;
