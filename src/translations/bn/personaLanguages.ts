/*
 * Maps the English names of persona languages to their Bengali names.
 */
import type { Translation } from '@/i18n/copy';
import type { getPersonaLanguages } from '@/voice/personas/personaLanguages.copy';

/**
 * The keys are English names that the type check ties to the source copy, so only the right-hand
 * side may be reworded. 'Mandarin Chinese' is displayed simply as চীনা, the word for Chinese.
 */
export default {
  English: 'ইংরেজি',
  Spanish: 'স্প্যানিশ',
  French: 'ফরাসি',
  German: 'জার্মান',
  Italian: 'ইতালীয়',
  Portuguese: 'পর্তুগিজ',
  Hindi: 'হিন্দি',
  Nepali: 'নেপালি',
  Arabic: 'আরবি',
  'Mandarin Chinese': 'চীনা',
  Japanese: 'জাপানি',
  Korean: 'কোরীয়',
  Russian: 'রুশ',
  Dutch: 'ডাচ',
  Turkish: 'তুর্কি',
  Indonesian: 'ইন্দোনেশীয়',
  Vietnamese: 'ভিয়েতনামি',
} satisfies Translation<typeof getPersonaLanguages>;
