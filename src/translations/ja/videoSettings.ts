import type { Translation } from '@/i18n/copy';
import type { getVideoSettingsCopy } from '@/media/settings/videoSettings.copy';

export default {
  title: '動画の設定',
  close: '動画の設定を閉じる',
  duration: '長さ',
  seconds: (count) => `${count}秒`,
  resolution: '解像度',
  fullHd: 'フルHD',
  nativeTier: 'ネイティブ画質',
  ultraHd: 'ウルトラHD',
  aspectRatio: '縦横比',
  generateAudio: '音声を生成',
  includeAudio: '動画に音声を含める',
  estimatedTime: (time) => `生成時間の目安：${time}`,
  generate: '動画を生成',
  disabledByPolicy: '組織のポリシーにより、動画生成は無効になっています。',
} satisfies Translation<typeof getVideoSettingsCopy>;
