/*
 * Maps English composer phrases to Japanese, covering attachment limits, image sources, library
 * items and recipe search. Entries are keyed by the English text itself, and numbered tokens such
 * as {{p0}} mark where values are inserted.
 */
import type { composerTexts } from '@/chat/composer/composerTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Tokens must survive translation unchanged, though they may move: with p0=2 and p1=5, '{{p0}} of
 * {{p1}} attached' becomes 2/5件を添付済み.
 */
export default {
  'Choose a source': 'ソースを選択',
  'Every slot is full': '添付枠がいっぱいです',
  '1 photo': '写真1枚',
  'Up to {{p0}}': '最大{{p0}}',
  'No slots left': '空きがありません',
  '{{p0}} MB max': '最大{{p0}} MB',
  'Take a photo now, crop before it attaches': '撮影し、切り抜いてから添付します',
  'Pick images already on this device': 'このデバイスの画像を選びます',
  'Paste a copied image straight into the message': 'コピーした画像をメッセージに直接貼り付けます',
  '{{p0}} of {{p1}} attached': '{{p0}}/{{p1}}件を添付済み',
  '{{p0}} slots left': '残り{{p0}}件',
  'Remove one to add another': '追加するには1件削除してください',
  'Library image': 'メディアライブラリの画像',
  'Library file': 'メディアライブラリのファイル',
  'No recipes found': 'レシピが見つかりません',
  'Try a different search or browse all recipes': '別の語句で検索するか、すべてのレシピをご覧ください',
  General: '一般',
  Projects: 'プロジェクト',
  'Attach existing files and apps': '既存のファイルやアプリを添付',
  ', {{p0}} meetings': '、会議{{p0}}件',
} satisfies Translation<typeof composerTexts>;
