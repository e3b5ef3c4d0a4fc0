/*
 * Translates context-related error messages and the instruction templates offered for a context.
 * Lookup is by English phrase, so a key is an identifier as well as source text.
 */
import type { contextTexts } from '@/contexts/contextTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The two sentence-length templates are written as instructions in Japanese (ください), so they still
 * read as directions when used as instruction text. Keep the {{p0}} token in the last entry.
 */
export default {
  'Failed to publish project': 'プロジェクトを公開できませんでした',
  'Failed to reprocess document': 'ドキュメントを再処理できませんでした',
  'Failed to delete context': 'コンテキストを削除できませんでした',
  'Failed to save output to context': '出力をコンテキストに保存できませんでした',
  'Failed to add chat to context': 'チャットをコンテキストに追加できませんでした',
  TEMPLATES: 'テンプレート',
  'Define abbreviations': '略語の定義',
  'Units & currency': '単位と通貨',
  'Tone & audience': 'トーンと読者',
  'Report every price in USD.': '価格はすべて米ドルで示してください。',
  'Write for a technical audience; keep sentences short.': '技術者向けに、短い文で書いてください。',
  'Add instruction: {{p0}}': '指示を追加：{{p0}}',
} satisfies Translation<typeof contextTexts>;
