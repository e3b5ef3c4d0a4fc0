/*
 * Labels the image generation settings in Simplified Chinese: shape, resolution and quality.
 */
import type { Translation } from '@/i18n/copy';
import type { getImageGenerationSettingsCopy } from '@/media/settings/imageSettings.copy';

/**
 * The nested groups keep equal words apart: "标准" is both an aspect and a size, and "高" both a size
 * and a quality level.
 */
export default {
  title: '图片设置',
  close: '关闭图片设置',
  aspectRatio: '宽高比',
  resolution: '分辨率',
  quality: '质量',
  auto: '自动',
  generateImage: '生成图片',
  enterpriseDisabled: '你的企业政策已禁用图片生成。',
  aspect: {
    square: '正方形',
    landscape: '横向',
    portrait: '纵向',
    standard: '标准',
    photo: '照片',
    tallPhoto: '竖版照片',
    instagram: 'Instagram',
    print: '印刷',
    ultrawide: '超宽',
    wide: '宽幅',
  },
  size: { standard: '标准', high: '高', ultra: '超高' },
  qualityLevel: { low: '低', medium: '中', high: '高' },
} satisfies Translation<typeof getImageGenerationSettingsCopy>;
