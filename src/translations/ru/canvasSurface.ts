/*
 * Provides Russian text for the canvas display: loading stages, renderer names and errors.
 */
import type { getCanvasSurfaceCopy } from '@/canvas/copy/canvasSurface.copy';
import type { Translation } from '@/i18n/copy';

export default {
  loading: {
    reactPreview: 'Загрузка предпросмотра…',
    jsRuntime: 'Запуск JavaScript…',
    pythonRuntime: 'Запуск Python…',
    diagram: 'Построение схемы…',
  },
  rendererNames: { html: 'HTML-страница', svg: 'SVG-изображение', code: 'Редактор кода' },
  // Putting the name before a colon leaves it in its base form, so any gender fits:
  // "HTML-страница" gives "HTML-страница: документ слишком большой".
  renderError: (name) => `${name}: документ слишком большой`,
  preview: 'Предпросмотр',
  openLatest: 'Открыть начальную страницу',
  tryAgain: 'Повторить',
  unexpectedError: 'Произошла непредвиденная ошибка.',
  restoreFailed: 'Не удалось восстановить эту версию',
  historyLoadFailed: 'Не удалось загрузить историю версий',
} satisfies Translation<typeof getCanvasSurfaceCopy>;
