/*
 * Maps English adjectives for the character of a voice to Nepali ones.
 */
import type { Translation } from '@/i18n/copy';
import type { getVoiceDescriptions } from '@/settings/voiceDescriptions.copy';

/**
 * The keys are the English words themselves, capital letters and the hyphen of 'Easy-going'
 * included. Respelling one breaks the match, while changing a value only alters what is shown.
 */
export default {
  Bright: 'उज्यालो',
  Upbeat: 'उत्साही',
  Informative: 'जानकारीमूलक',
  Firm: 'दृढ',
  Excitable: 'जोसिलो',
  Youthful: 'युवा',
  Breezy: 'हल्काफुल्का',
  'Easy-going': 'सहज',
  Breathy: 'सुस्केराजस्तो',
  Clear: 'स्पष्ट',
  Smooth: 'मधुर',
  Gravelly: 'धोद्रो',
  Soft: 'नरम',
  Even: 'सन्तुलित',
  Mature: 'परिपक्व',
  Forward: 'स्पष्टवक्ता',
  Friendly: 'मित्रवत्',
  Casual: 'अनौपचारिक',
  Gentle: 'कोमल',
  Lively: 'जीवन्त',
  Knowledgeable: 'जानकार',
  Warm: 'न्यानो',
} satisfies Translation<typeof getVoiceDescriptions>;
