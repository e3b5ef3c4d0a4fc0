/*
 * Maps English voice traits to short Nigerian Pidgin descriptions.
 */
import type { Translation } from '@/i18n/copy';
import type { getVoiceDescriptions } from '@/settings/voiceDescriptions.copy';

/**
 * The English trait is the lookup key and must stay untranslated; just the value is shown text.
 * Some values, such as Firm and Warm, deliberately equal their key.
 */
export default {
  Bright: 'Bright',
  Upbeat: 'Full of joy',
  Informative: 'Dey explain well',
  Firm: 'Firm',
  Excitable: 'Full of ginger',
  Youthful: 'Young',
  Breezy: 'Light',
  'Easy-going': 'No stress',
  Breathy: 'Like whisper',
  Clear: 'Clear',
  Smooth: 'Smooth',
  Gravelly: 'Rough',
  Soft: 'Soft',
  Even: 'Steady',
  Mature: 'Mature',
  Forward: 'Bold',
  Friendly: 'Friendly',
  Casual: 'Casual',
  Gentle: 'Gentle',
  Lively: 'Lively',
  Knowledgeable: 'Sabi well',
  Warm: 'Warm',
} satisfies Translation<typeof getVoiceDescriptions>;
