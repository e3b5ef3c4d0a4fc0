/*
 * Japanese copy for the brand kit screen: creating, updating and deleting a kit, plus short
 * summaries of its contents.
 */
import type { getBrandKitScreenCopy } from '@/brand-kit/brandKitScreen.copy';
import type { Translation } from '@/i18n/copy';

/**
 * `slotsFilled` fixes the total at 5 and names it before the count, so 3 reads '5件中3件を追加済み'; a
 * sixth slot would need this text changed.
 */
export default {
  title: 'ブランドキット',
  loadFailed: 'ブランドキットを読み込めませんでした',
  emptyTitle: 'ブランドキットはまだありません',
  emptyBody: 'AIが従うロゴ、カラー、フォント、語り口を追加しましょう。',
  create: 'ブランドキットを作成',
  defaultName: '{{name}}のブランド',
  createFailed: 'ブランドキットを作成できませんでした',
  updateFailed: 'ブランドキットを更新できませんでした',
  deleteQuestion: 'このブランドキットを削除しますか？',
  deleteBody: 'ロゴと設定は完全に削除されます。',
  delete: '削除',
  deleteFailed: 'ブランドキットを削除できませんでした',
  primaryLogo: 'メインロゴ',
  overviewApplyHelp: 'ロゴとカラーを使用します。',
  identitySummary: '名前と説明',
  slotsFilled: '5件中{{count}}件を追加済み',
  noColors: 'カラーは未設定です',
  colorsConfigured: '設定済みのカラー：{{count}}',
  typographySummary: '見出しと本文のフォント',
  noTone: 'トーンは未設定です',
  toneTraits: 'トーンの特徴：{{count}}',
  deleteBrandKit: 'ブランドキットを削除',
} satisfies Translation<typeof getBrandKitScreenCopy>;
