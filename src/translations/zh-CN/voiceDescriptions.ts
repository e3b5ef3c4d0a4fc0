/*
 * Maps the English words that describe a voice's character to Simplified Chinese.
 */
import type { Translation } from '@/i18n/copy';
import type { getVoiceDescriptions } from '@/settings/voiceDescriptions.copy';

/**
 * Keys keep the capital letter and hyphen of the English word, as in 'Easy-going'.
 */
export default {
  Bright: '明亮',
  Upbeat: '欢快',
  Informative: '知性',
  Firm: '坚定',
  Excitable: '激昂',
  Youthful: '年轻',
  Breezy: '轻快',
  'Easy-going': '随和',
  Breathy: '气声',
  Clear: '清晰',
  Smooth: '流畅',
  Gravelly: '沙哑',
  Soft: '柔和',
  Even: '平稳',
  Mature: '成熟',
  Forward: '直率',
  Friendly: '友好',
  Casual: '随意',
  Gentle: '温柔',
  Lively: '活泼',
  Knowledgeable: '博学',
  Warm: '温暖',
} satisfies Translation<typeof getVoiceDescriptions>;
