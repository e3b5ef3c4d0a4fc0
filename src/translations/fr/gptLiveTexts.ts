/*
 * French messages for voice calls: connection failures, rejected commands, and features that
 * depend on the voice engine in use. Entries are keyed by the complete English sentence and have
 * no markers to fill. Each value is therefore shown as it stands.
 */
import type { Translation } from '@/i18n/copy';
import type { gptLiveTexts } from '@/voice/gpt/gptLiveTexts.copy';

/**
 * The final full stop belongs to the key, so 'Voice failed' without it would be a different
 * property. Product names and the "Settings" destination matter to the user's next step: the names
 * stay untranslated, while "paramètres" is ordinary French text.
 */
export default {
  'A voice command was rejected. Check the chat before relying on the answer.':
    'Une commande vocale a été refusée. Vérifiez la discussion avant de vous fier à la réponse.',
  'Camera input is available with Gemini Live.': 'La caméra est disponible avec Gemini Live.',
  'Could not establish an audio connection.': 'Impossible d’établir une connexion audio.',
  'Could not negotiate the voice connection.': 'Impossible de négocier la connexion vocale.',
  'Could not send text to voice.': 'Impossible d’envoyer le texte à la voix.',
  'Could not send the voice update.': 'Impossible d’envoyer la mise à jour à la voix.',
  'Could not start GPT-Live.': 'Impossible de démarrer GPT-Live.',
  'Could not update voice sources.': 'Impossible de mettre à jour les sources de la voix.',
  'GPT-Live needs a newer version of the app. Update from TestFlight, or switch to Gemini Live in Settings.':
    'GPT-Live nécessite une version plus récente de l’appli. Mettez-la à jour depuis TestFlight, ou passez à Gemini Live dans les paramètres.',
  'Lookup sources': 'Sources consultées',
  'Screen sharing is available with Gemini Live.': 'Le partage d’écran est disponible avec Gemini Live.',
  'Voice connection lost. Start a new call to continue.':
    'Connexion vocale perdue. Lancez un nouvel appel pour continuer.',
  'Voice failed.': 'Échec de la voix.',
} satisfies Translation<typeof gptLiveTexts>;
