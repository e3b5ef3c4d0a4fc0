/*
 * Holds the Simplified Chinese text for browsing and restoring canvas versions, including the
 * warnings shown around a restore.
 */
import type { getCanvasHistoryCopy } from '@/canvas/copy/canvasHistory.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The reasons keys are snapshot reason codes and stay in English. Two restore texts promise
 * opposite things: one says the draft is backed up, the other that unsaved edits will be lost.
 */
export default {
  versionHistory: '版本历史',
  close: '关闭历史记录',
  noSnapshots: '暂无已保存的快照。请编辑文档，并等待显示“已保存”。',
  restore: '恢复',
  restoreVersionA11y: '恢复此版本',
  restoreVersionTitle: '恢复此版本？',
  restoreBackupDescription: '当前草稿将保存为备份，可随时回退。',
  unsavedTitle: '最新的修改尚未保存',
  unsavedDescription: '这些修改未能备份，恢复此版本后将会丢失。',
  restoreAnyway: '仍要恢复',
  draftOutOfDateTitle: '草稿已过时',
  draftOutOfDateDescription: '另一个会话编辑了此画布。已重新加载当前版本，请再次尝试恢复。',
  today: '今天',
  yesterday: '昨天',
  reasons: {
    draft_created: '已创建画布',
    assistant_update: 'AI 建议',
    manual_edit: '手动编辑',
    artifact_published: '已发布',
    restore_backup: '恢复前备份',
    restore_applied: '已恢复',
  },
} satisfies Translation<typeof getCanvasHistoryCopy>;
