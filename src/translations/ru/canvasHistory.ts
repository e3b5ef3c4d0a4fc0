/*
 * Supplies Russian text for browsing canvas versions and restoring one. The restore wording covers
 * three situations: the current draft is kept as a backup, the backup failed and recent edits
 * would be lost, or the draft changed in another session and the restore must be repeated.
 */
import type { getCanvasHistoryCopy } from '@/canvas/copy/canvasHistory.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Keys under reasons, such as draft_created, are identifiers naming why a version was recorded;
 * only their labels are translated.
 */
export default {
  versionHistory: 'История версий',
  close: 'Закрыть историю',
  noSnapshots: 'Сохранённых версий пока нет. Измените документ и дождитесь надписи «Сохранено».',
  restore: 'Восстановить',
  restoreVersionA11y: 'Восстановить эту версию',
  restoreVersionTitle: 'Восстановить эту версию?',
  restoreBackupDescription: 'Текущий черновик сохранится как резервная копия, к которой можно вернуться.',
  unsavedTitle: 'Последние правки не сохранены',
  unsavedDescription:
    'Создать их резервную копию не удалось, и при восстановлении этой версии они будут потеряны.',
  restoreAnyway: 'Всё равно восстановить',
  draftOutOfDateTitle: 'Черновик устарел',
  draftOutOfDateDescription:
    'Этот холст изменён в другом сеансе. Текущая версия загружена заново — повторите восстановление.',
  today: 'Сегодня',
  yesterday: 'Вчера',
  reasons: {
    draft_created: 'Холст создан',
    assistant_update: 'Предложение ИИ',
    manual_edit: 'Ручная правка',
    artifact_published: 'Опубликовано',
    restore_backup: 'Копия перед восстановлением',
    restore_applied: 'Восстановлено',
  },
} satisfies Translation<typeof getCanvasHistoryCopy>;
