/*
 * Pairs English words that describe a voice with Arabic adjectives. The English words are the
 * lookup keys, so only the right-hand side may be reworded.
 */
import type { Translation } from '@/i18n/copy';
import type { getVoiceDescriptions } from '@/settings/voiceDescriptions.copy';

/**
 * Smooth and Easy-going share an Arabic root; the second word in Easy-going keeps the two labels
 * distinct.
 */
export default {
  Bright: 'مشرق',
  Upbeat: 'مبهج',
  Informative: 'إخباري',
  Firm: 'حازم',
  Excitable: 'متحمس',
  Youthful: 'شبابي',
  Breezy: 'منعش',
  'Easy-going': 'سلس الطباع',
  Breathy: 'هامس',
  Clear: 'واضح',
  Smooth: 'سلس',
  Gravelly: 'أجشّ',
  Soft: 'ناعم',
  Even: 'متّزن',
  Mature: 'ناضج',
  Forward: 'جريء',
  Friendly: 'ودود',
  Casual: 'عفوي',
  Gentle: 'لطيف',
  Lively: 'حيوي',
  Knowledgeable: 'مطّلع',
  Warm: 'دافئ',
} satisfies Translation<typeof getVoiceDescriptions>;
