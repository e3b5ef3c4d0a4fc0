/*
 * Japanese outcomes of applying an assistant's edit to a canvas document, keyed by the full
 * English message.
 */
import type { canvasEditTexts } from '@/canvas/copy/canvasEditTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Patch, update and document update each have separate 'already applied' and 'did not change'
 * messages, so keep those distinctions when rewording. English keys join cause and result with a
 * long dash; the Japanese uses separate sentences or a 'ため' clause instead, but the dash must stay
 * in the key.
 */
export default {
  'Canvas patch was already applied.': 'キャンバスの修正は適用済みです。',
  'Canvas patch did not change the document.': 'キャンバスの修正によるドキュメントの変更はありませんでした。',
  'Canvas update was already applied.': 'キャンバスの更新は適用済みです。',
  'Canvas update did not change the document.':
    'キャンバスの更新によるドキュメントの変更はありませんでした。',
  'Canvas document update was already applied.': 'キャンバスのドキュメント更新は適用済みです。',
  'Canvas document update did not change the document.':
    'キャンバスのドキュメント更新による変更はありませんでした。',
  'Canvas document update was rejected — the payload was double-escaped and would have written escape characters into the document instead of line breaks.':
    'キャンバスのドキュメント更新は拒否されました。データが二重にエスケープされており、改行の代わりにエスケープ文字が書き込まれるためです。',
  'Canvas rewrite looks incomplete — kept the previous version. Ask again to retry.':
    'キャンバスの書き直しが不完全なため、前のバージョンを保持しました。もう一度依頼してください。',
  'Canvas rewrite looks cut off (the stream ended mid-rewrite) — kept the previous version. Ask again to retry.':
    'キャンバスの書き直しが途中で切れたため（受信が中断されました）、前のバージョンを保持しました。もう一度依頼してください。',
  'Full rewrite applied.': '全体の書き直しを適用しました。',
} satisfies Translation<typeof canvasEditTexts>;
