/*
 * Translates canvas project labels and file-loading errors into Russian, keyed by English text.
 * Single-word keys such as Project need no quotes, but they are matched as source text all the
 * same.
 */
import type { canvasTexts } from '@/canvas/copy/canvasTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  Project: 'Проект',
  More: 'Ещё',
  View: 'Просмотр',
  'Back to document': 'Назад к документу',
  'Project files & assets': 'Файлы и материалы проекта',
  'Local edits are not saved. Review changes': 'Локальные правки не сохранены. Проверить изменения',
  'No projects attached yet.': 'Прикреплённых проектов пока нет.',
  'Untitled project': 'Проект без названия',
  'Project files could not be loaded. Please retry.':
    'Не удалось загрузить файлы проекта. Повторите попытку.',
  'Network error': 'Ошибка сети',
} satisfies Translation<typeof canvasTexts>;
