/*
 * Japanese loading, preview and error text for displaying canvas content.
 */
import type { getCanvasSurfaceCopy } from '@/canvas/copy/canvasSurface.copy';
import type { Translation } from '@/i18n/copy';

export default {
  loading: {
    reactPreview: 'プレビューを読み込み中…',
    jsRuntime: 'JavaScriptを起動中…',
    pythonRuntime: 'Pythonを起動中…',
    diagram: '図を描画中…',
  },
  rendererNames: { html: 'HTMLページ', svg: 'SVG画像', code: 'コードエディタ' },
  // Only the name varies; the stated cause is always that the document is too large. 'SVG画像' gives
  // 'SVG画像：このドキュメントは大きすぎます'.
  renderError: (name) => `${name}：このドキュメントは大きすぎます`,
  preview: 'プレビュー',
  openLatest: '開始ページを開く',
  tryAgain: '再試行',
  unexpectedError: '予期しない問題が発生しました。',
  restoreFailed: 'このバージョンを復元できませんでした',
  historyLoadFailed: 'バージョン履歴を読み込めませんでした',
} satisfies Translation<typeof getCanvasSurfaceCopy>;
