import type { Translation } from '@/i18n/copy';
import type { getVoiceDescriptions } from '@/settings/voiceDescriptions.copy';

export default {
  Bright: '明るい',
  Upbeat: '陽気',
  Informative: '説明上手',
  Firm: '力強い',
  Excitable: '感情豊か',
  Youthful: '若々しい',
  Breezy: '軽やか',
  'Easy-going': 'おおらか',
  Breathy: '吐息まじり',
  Clear: '明瞭',
  Smooth: 'なめらか',
  Gravelly: 'しゃがれ声',
  Soft: 'やわらか',
  Even: '安定感',
  Mature: '大人びた',
  Forward: '積極的',
  Friendly: '親しみやすい',
  Casual: 'カジュアル',
  Gentle: 'やさしい',
  Lively: '元気',
  Knowledgeable: '知的',
  Warm: 'あたたかい',
} satisfies Translation<typeof getVoiceDescriptions>;
