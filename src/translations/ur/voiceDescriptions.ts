/*
 * Maps English voice adjectives to Urdu. The keys are capitalised English words and must stay that
 * way.
 */
import type { Translation } from '@/i18n/copy';
import type { getVoiceDescriptions } from '@/settings/voiceDescriptions.copy';

/**
 * Adjectives that inflect are in the feminine, as in the entries for Gravelly and Gentle, to agree
 * with the Urdu word for voice.
 */
export default {
  Bright: 'شگفتہ',
  Upbeat: 'پرجوش',
  Informative: 'معلوماتی',
  Firm: 'مستحکم',
  Excitable: 'جوشیلی',
  Youthful: 'جواں',
  Breezy: 'ہلکی پھلکی',
  'Easy-going': 'بے تکلف',
  Breathy: 'سرگوشی بھری',
  Clear: 'واضح',
  Smooth: 'رواں',
  Gravelly: 'کھردری',
  Soft: 'نرم',
  Even: 'ہموار',
  Mature: 'پختہ',
  Forward: 'بے باک',
  Friendly: 'دوستانہ',
  Casual: 'غیر رسمی',
  Gentle: 'دھیمی',
  Lively: 'جاندار',
  Knowledgeable: 'باخبر',
  Warm: 'گرم جوش',
} satisfies Translation<typeof getVoiceDescriptions>;
