/*
 * Japanese copy for browsing and restoring saved canvas versions, including warnings for unsaved
 * or outdated drafts.
 */
import type { getCanvasHistoryCopy } from '@/canvas/copy/canvasHistory.copy';
import type { Translation } from '@/i18n/copy';

/**
 * `noSnapshots` quotes the label 「保存済み」, which is also the `saved` text in canvasToolbar.ts, so
 * reword both together. Keys under `reasons` are identifiers for why a version was stored.
 */
export default {
  versionHistory: 'バージョン履歴',
  close: '履歴を閉じる',
  noSnapshots:
    '保存されたスナップショットはまだありません。ドキュメントを編集し、「保存済み」と表示されるまでお待ちください。',
  restore: '復元',
  restoreVersionA11y: 'このバージョンを復元',
  restoreVersionTitle: 'このバージョンを復元しますか？',
  restoreBackupDescription: '現在の下書きはバックアップとして保存され、あとで戻せます。',
  unsavedTitle: '最新の編集内容が保存されていません',
  unsavedDescription: 'バックアップできなかったため、このバージョンを復元すると失われます。',
  restoreAnyway: '復元する',
  draftOutOfDateTitle: '下書きが最新ではありません',
  draftOutOfDateDescription:
    '別のセッションでこのキャンバスが編集されました。現在のバージョンを再読み込みしたので、もう一度復元してください。',
  today: '今日',
  yesterday: '昨日',
  reasons: {
    draft_created: 'キャンバスを作成',
    assistant_update: 'AIの提案',
    manual_edit: '手動編集',
    artifact_published: '公開済み',
    restore_backup: '復元前のバックアップ',
    restore_applied: '復元済み',
  },
} satisfies Translation<typeof getCanvasHistoryCopy>;
