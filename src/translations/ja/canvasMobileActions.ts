/*
 * Japanese labels for canvas actions such as copying, sharing and exporting. Export has separate
 * wording for artifacts, diagrams and documents, plus failure and sign-in messages.
 */
import type { getCanvasMobileActionsCopy } from '@/canvas/copy/canvasMobileActions.copy';
import type { Translation } from '@/i18n/copy';

export default {
  refresh: '更新',
  copy: 'コピー',
  copied: 'コピーしました',
  export: 'エクスポート',
  share: '共有',
  edit: '編集',
  done: '完了',
  minimizeCanvas: 'キャンバスを最小化',
  noClosedTabs: '閉じたタブはまだありません。',
  exportFailed: 'エクスポートに失敗しました',
  signInToExport: 'このドキュメントをエクスポートするにはログインが必要です。',
  exportArtifact: 'アーティファクトをエクスポート',
  exportDiagram: '図をエクスポート',
  exportDocument: 'ドキュメントをエクスポート',
  chooseFormat: '形式を選択',
  cancel: 'キャンセル',
} satisfies Translation<typeof getCanvasMobileActionsCopy>;
