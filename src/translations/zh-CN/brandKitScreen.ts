/*
 * Holds the Simplified Chinese text for listing, creating, summarising and deleting brand kits.
 * Strings with {{name}} or {{count}} are templates to be filled later.
 */
import type { getBrandKitScreenCopy } from '@/brand-kit/brandKitScreen.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The total of 5 is part of the slotsFilled text, so a count of 3 reads 3/5; only the first number
 * varies.
 */
export default {
  title: '品牌套件',
  loadFailed: '无法加载品牌套件',
  emptyTitle: '暂无品牌套件',
  emptyBody: '添加标志、颜色、字体和语气，供 AI 遵循。',
  create: '创建品牌套件',
  defaultName: '{{name}}品牌',
  createFailed: '无法创建品牌套件',
  updateFailed: '无法更新品牌套件',
  deleteQuestion: '删除此品牌套件？',
  deleteBody: '其标志和设置将被永久删除。',
  delete: '删除',
  deleteFailed: '无法删除品牌套件',
  primaryLogo: '主标志',
  overviewApplyHelp: '使用你的标志和颜色。',
  identitySummary: '名称和描述',
  slotsFilled: '已添加 {{count}}/5',
  noColors: '暂无颜色',
  colorsConfigured: '已设置颜色：{{count}}',
  typographySummary: '标题和正文字体',
  noTone: '暂无语气',
  toneTraits: '语气特征：{{count}}',
  deleteBrandKit: '删除品牌套件',
} satisfies Translation<typeof getBrandKitScreenCopy>;
