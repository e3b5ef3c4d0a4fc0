/*
 * French adjectives describing voices, looked up by the English adjective.
 */
import type { Translation } from '@/i18n/copy';
import type { getVoiceDescriptions } from '@/settings/voiceDescriptions.copy';

/**
 * The adjectives are in the feminine because they describe "une voix": "Douce", not "Doux". Near
 * synonyms such as Soft and Gentle keep distinct labels so that voices can be told apart in a
 * list.
 */
export default {
  Bright: 'Lumineuse',
  Upbeat: 'Enjouée',
  Informative: 'Didactique',
  Firm: 'Ferme',
  Excitable: 'Enthousiaste',
  Youthful: 'Jeune',
  Breezy: 'Légère',
  'Easy-going': 'Décontractée',
  Breathy: 'Soufflée',
  Clear: 'Claire',
  Smooth: 'Veloutée',
  Gravelly: 'Rocailleuse',
  Soft: 'Douce',
  Even: 'Égale',
  Mature: 'Mûre',
  Forward: 'Directe',
  Friendly: 'Amicale',
  Casual: 'Familière',
  Gentle: 'Délicate',
  Lively: 'Vive',
  Knowledgeable: 'Érudite',
  Warm: 'Chaleureuse',
} satisfies Translation<typeof getVoiceDescriptions>;
