/*
 * German adjectives describing voices, keyed by the English word.
 */
import type { Translation } from '@/i18n/copy';
import type { getVoiceDescriptions } from '@/settings/voiceDescriptions.copy';

/**
 * Values are uninflected, so they work as standalone labels but would need an ending in front of a
 * noun. 'Easy-going' is quoted because of its hyphen.
 */
export default {
  Bright: 'Hell',
  Upbeat: 'Beschwingt',
  Informative: 'Informativ',
  Firm: 'Bestimmt',
  Excitable: 'Begeistert',
  Youthful: 'Jugendlich',
  Breezy: 'Luftig',
  'Easy-going': 'Gelassen',
  Breathy: 'Hauchig',
  Clear: 'Klar',
  Smooth: 'Geschmeidig',
  Gravelly: 'Rau',
  Soft: 'Weich',
  Even: 'Gleichmäßig',
  Mature: 'Reif',
  Forward: 'Direkt',
  Friendly: 'Freundlich',
  Casual: 'Locker',
  Gentle: 'Sanft',
  Lively: 'Lebhaft',
  Knowledgeable: 'Sachkundig',
  Warm: 'Warm',
} satisfies Translation<typeof getVoiceDescriptions>;
