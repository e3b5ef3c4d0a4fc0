/*
 * Names the image generation options in Japanese: aspect ratio, resolution and quality, along with
 * the policy notice. Each option group is a nested table indexed by option key.
 */
import type { Translation } from '@/i18n/copy';
import type { getImageGenerationSettingsCopy } from '@/media/settings/imageSettings.copy';

/**
 * The size and qualityLevel scales differ: high is the middle step of size but the top of
 * qualityLevel, and both read 高. Check the group before changing one of them.
 */
export default {
  title: '画像の設定',
  close: '画像の設定を閉じる',
  aspectRatio: '縦横比',
  resolution: '解像度',
  quality: '品質',
  auto: '自動',
  generateImage: '画像を生成',
  enterpriseDisabled: '組織のポリシーにより、画像生成は無効になっています。',
  aspect: {
    square: '正方形',
    landscape: '横長',
    portrait: '縦長',
    standard: '標準',
    photo: '写真',
    tallPhoto: '縦長写真',
    instagram: 'Instagram',
    print: '印刷',
    ultrawide: 'ウルトラワイド',
    wide: 'ワイド',
  },
  size: { standard: '標準', high: '高', ultra: '最高' },
  qualityLevel: { low: '低', medium: '中', high: '高' },
} satisfies Translation<typeof getImageGenerationSettingsCopy>;
