/*
 * Maps the English adjectives that describe voices to Bengali.
 */
import type { Translation } from '@/i18n/copy';
import type { getVoiceDescriptions } from '@/settings/voiceDescriptions.copy';

/**
 * The words are chosen for how a voice sounds or comes across: Forward becomes outspoken, and Even
 * becomes steady. Near neighbours such as Soft and Gentle have different words, so listeners can
 * still tell the voices apart.
 */
export default {
  Bright: 'উজ্জ্বল',
  Upbeat: 'উৎসাহী',
  Informative: 'তথ্যবহুল',
  Firm: 'দৃঢ়',
  Excitable: 'উচ্ছ্বসিত',
  Youthful: 'তারুণ্যময়',
  Breezy: 'ফুরফুরে',
  'Easy-going': 'সহজ-সরল',
  Breathy: 'ফিসফিসে',
  Clear: 'স্পষ্ট',
  Smooth: 'মসৃণ',
  Gravelly: 'খসখসে',
  Soft: 'নরম',
  Even: 'স্থির',
  Mature: 'পরিণত',
  Forward: 'স্পষ্টভাষী',
  Friendly: 'বন্ধুসুলভ',
  Casual: 'ঘরোয়া',
  Gentle: 'কোমল',
  Lively: 'প্রাণবন্ত',
  Knowledgeable: 'জ্ঞানী',
  Warm: 'আন্তরিক',
} satisfies Translation<typeof getVoiceDescriptions>;
