/*
 * Maps English voice descriptors to Brazilian Portuguese adjectives. They describe "voz", a
 * feminine noun, so adjectives that vary by gender take the feminine: Rouca, Madura, Calorosa.
 */
import type { Translation } from '@/i18n/copy';
import type { getVoiceDescriptions } from '@/settings/voiceDescriptions.copy';

export default {
  Bright: 'Radiante',
  Upbeat: 'Animada',
  Informative: 'Informativa',
  Firm: 'Firme',
  Excitable: 'Empolgada',
  Youthful: 'Jovial',
  Breezy: 'Leve',
  'Easy-going': 'Tranquila',
  Breathy: 'Sussurrada',
  Clear: 'Clara',
  Smooth: 'Aveludada',
  Gravelly: 'Rouca',
  Soft: 'Suave',
  Even: 'Uniforme',
  Mature: 'Madura',
  Forward: 'Direta',
  Friendly: 'Amigável',
  Casual: 'Descontraída',
  Gentle: 'Delicada',
  Lively: 'Vivaz',
  Knowledgeable: 'Entendida',
  Warm: 'Calorosa',
} satisfies Translation<typeof getVoiceDescriptions>;
