/*
 * Maps English adjectives describing a voice's character to Indonesian ones.
 */
import type { Translation } from '@/i18n/copy';
import type { getVoiceDescriptions } from '@/settings/voiceDescriptions.copy';

/**
 * Every translation is distinct, which keeps similar voices apart: Smooth, Soft and Gentle become
 * 'Halus', 'Lembut' and 'Kalem'. Check for clashes when rewording one.
 */
export default {
  Bright: 'Cerah',
  Upbeat: 'Ceria',
  Informative: 'Informatif',
  Firm: 'Tegas',
  Excitable: 'Bersemangat',
  Youthful: 'Muda',
  Breezy: 'Ringan',
  'Easy-going': 'Santai',
  Breathy: 'Berdesah',
  Clear: 'Jernih',
  Smooth: 'Halus',
  Gravelly: 'Serak',
  Soft: 'Lembut',
  Even: 'Datar',
  Mature: 'Dewasa',
  Forward: 'Lugas',
  Friendly: 'Ramah',
  Casual: 'Kasual',
  Gentle: 'Kalem',
  Lively: 'Lincah',
  Knowledgeable: 'Berwawasan',
  Warm: 'Hangat',
} satisfies Translation<typeof getVoiceDescriptions>;
