/*
 * Japanese text for project files within the canvas, keyed by English phrases.
 */
import type { canvasTexts } from '@/canvas/copy/canvasTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * 'Untitled project' also appears in chatProjectTexts.ts with the same translation; change both to
 * keep the wording consistent.
 */
export default {
  Project: 'プロジェクト',
  More: 'その他',
  View: '表示',
  'Back to document': 'ドキュメントに戻る',
  'Project files & assets': 'プロジェクトのファイルとアセット',
  'Local edits are not saved. Review changes': 'ローカルの編集は未保存です。変更を確認',
  'No projects attached yet.': '添付されたプロジェクトはまだありません。',
  'Untitled project': '無題のプロジェクト',
  'Project files could not be loaded. Please retry.':
    'プロジェクトのファイルを読み込めませんでした。もう一度お試しください。',
  'Network error': 'ネットワークエラー',
} satisfies Translation<typeof canvasTexts>;
