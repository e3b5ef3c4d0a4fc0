/*
 * Maps English one-word voice traits to Spanish adjectives. The values take the feminine form to
 * agree with 'voz', as in 'Clara' or 'Madura', so a new entry should do the same.
 */
import type { Translation } from '@/i18n/copy';
import type { getVoiceDescriptions } from '@/settings/voiceDescriptions.copy';

export default {
  Bright: 'Luminosa',
  Upbeat: 'Animada',
  Informative: 'Informativa',
  Firm: 'Firme',
  Excitable: 'Entusiasta',
  Youthful: 'Juvenil',
  Breezy: 'Desenfadada',
  'Easy-going': 'Tranquila',
  Breathy: 'Susurrante',
  Clear: 'Clara',
  Smooth: 'Aterciopelada',
  Gravelly: 'Ronca',
  Soft: 'Suave',
  Even: 'Uniforme',
  Mature: 'Madura',
  Forward: 'Directa',
  Friendly: 'Amable',
  Casual: 'Informal',
  Gentle: 'Dulce',
  Lively: 'Vivaz',
  Knowledgeable: 'Experta',
  Warm: 'Cálida',
} satisfies Translation<typeof getVoiceDescriptions>;
