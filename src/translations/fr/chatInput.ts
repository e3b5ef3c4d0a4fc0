/*
 * French placeholder prompts for the chat input, grouped by the kind of chat. Most entries are
 * lists of alternatives, autoMeeting is a single string, and googleAudio builds its list from a
 * voice name.
 */
import type { getChatInputCopy } from '@/chat/composer/chatInput.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The @ and / in the hints are characters the user types, so they stay as they are. Mode keys such
 * as deep_think are identifiers.
 */
export default {
  regular: [
    'Décrivez votre besoin…',
    'Tapez @ pour ajouter un contexte',
    'Tapez / pour utiliser une recette',
  ],
  auto: [
    'Posez votre question…',
    'Tapez @ pour ajouter un contexte',
    'Rédigez un document ou une présentation…',
    'Tapez / pour utiliser une recette',
  ],
  autoMeeting: 'Prépare-moi pour ma prochaine réunion…',
  agent: ['Confiez une tâche…', 'Agissez dans vos applis…'],
  // Returns a new two-item list per call; only the first item uses the voice, so 'Puck' gives 'Que
  // doit dire Puck ?'.
  googleAudio: (voice) => [`Que doit dire ${voice} ?`, 'Précisez un ton, comme « dis-le chaleureusement »…'],
  music: ['Décrivez une chanson…', 'Indiquez un genre, une ambiance, un tempo…'],
  modes: {
    deep_think: ['Posez une question difficile…', 'Mûrissez une décision…'],
    code: ['Décrivez ce qu’il faut créer…', 'Collez une erreur à corriger…'],
    creative: ['Commencez un récit, un poème, un billet…'],
    images: ['Décrivez une image…', 'Joignez une photo à modifier…'],
    video: ['Décrivez une scène…', 'Indiquez le mouvement de la caméra…'],
    audio: ['Écrivez le texte à prononcer…'],
    research: ['Que dois-je étudier ?', 'Comparez des options, sources à l’appui…'],
    plan: ['Décrivez votre objectif…'],
  },
  status: { connecting: 'Connexion…' },
  tools: { promptEnhance: 'Améliorer le prompt' },
} satisfies Translation<typeof getChatInputCopy>;
