import { defineCopy } from '@/i18n/copy';

/** The words with which the catalogue describes the live voices, one for each. */
export const getVoiceDescriptions = defineCopy('voiceDescriptions', {
  Bright: 'Bright',
  Upbeat: 'Upbeat',
  Informative: 'Informative',
  Firm: 'Firm',
  Excitable: 'Excitable',
  Youthful: 'Youthful',
  Breezy: 'Breezy',
  'Easy-going': 'Easy-going',
  Breathy: 'Breathy',
  Clear: 'Clear',
  Smooth: 'Smooth',
  Gravelly: 'Gravelly',
  Soft: 'Soft',
  Even: 'Even',
  Mature: 'Mature',
  Forward: 'Forward',
  Friendly: 'Friendly',
  Casual: 'Casual',
  Gentle: 'Gentle',
  Lively: 'Lively',
  Knowledgeable: 'Knowledgeable',
  Warm: 'Warm',
});
