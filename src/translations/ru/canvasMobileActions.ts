/*
 * Labels the mobile canvas actions in Russian, including tabs, copying, sharing and export. Export
 * has a separate title for artifacts, diagrams and documents, so no noun has to be declined at
 * runtime.
 */
import type { getCanvasMobileActionsCopy } from '@/canvas/copy/canvasMobileActions.copy';
import type { Translation } from '@/i18n/copy';

export default {
  refresh: 'Обновить',
  copy: 'Копировать',
  copied: 'Скопировано',
  export: 'Экспорт',
  share: 'Поделиться',
  edit: 'Изменить',
  done: 'Готово',
  minimizeCanvas: 'Свернуть холст',
  noClosedTabs: 'Закрытых вкладок пока нет.',
  exportFailed: 'Ошибка экспорта',
  signInToExport: 'Войдите, чтобы экспортировать этот документ.',
  exportArtifact: 'Экспорт артефакта',
  exportDiagram: 'Экспорт схемы',
  exportDocument: 'Экспорт документа',
  chooseFormat: 'Выберите формат',
  cancel: 'Отмена',
} satisfies Translation<typeof getCanvasMobileActionsCopy>;
