/*
 * Translates English voice descriptors into Malay, with the descriptor itself as the key. Keys
 * therefore keep their English spelling and capital letter, and only the right-hand side may be
 * reworded; 'Easy-going' is quoted because of its hyphen.
 */
import type { Translation } from '@/i18n/copy';
import type { getVoiceDescriptions } from '@/settings/voiceDescriptions.copy';

export default {
  Bright: 'Ceria',
  Upbeat: 'Riang',
  Informative: 'Informatif',
  Firm: 'Tegas',
  Excitable: 'Teruja',
  Youthful: 'Muda',
  Breezy: 'Ringan',
  'Easy-going': 'Tenang dan santai',
  Breathy: 'Berbisik',
  Clear: 'Jelas',
  Smooth: 'Lunak',
  Gravelly: 'Garau',
  Soft: 'Lembut',
  Even: 'Sekata',
  Mature: 'Matang',
  Forward: 'Berani',
  Friendly: 'Ramah',
  Casual: 'Santai',
  Gentle: 'Lemah lembut',
  Lively: 'Cergas',
  Knowledgeable: 'Berilmu',
  Warm: 'Mesra',
} satisfies Translation<typeof getVoiceDescriptions>;
