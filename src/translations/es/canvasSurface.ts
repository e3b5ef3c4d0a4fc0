/*
 * Spanish wording for the canvas surface: loading lines, renderer names, and errors from
 * rendering, restoring a version or loading the history.
 */
import type { getCanvasSurfaceCopy } from '@/canvas/copy/canvasSurface.copy';
import type { Translation } from '@/i18n/copy';

export default {
  loading: {
    reactPreview: 'Cargando la vista previa…',
    jsRuntime: 'Iniciando JavaScript…',
    pythonRuntime: 'Iniciando Python…',
    diagram: 'Dibujando el diagrama…',
  },
  rendererNames: { html: 'Página HTML', svg: 'Imagen SVG', code: 'Editor de código' },
  // The name stands before a colon, so its gender and number do not affect the sentence: 'Imagen
  // SVG' gives 'Imagen SVG: este documento es demasiado grande'.
  renderError: (name) => `${name}: este documento es demasiado grande`,
  preview: 'Vista previa',
  openLatest: 'Abrir la página de inicio',
  tryAgain: 'Reintentar',
  unexpectedError: 'Se produjo un error inesperado.',
  restoreFailed: 'No se pudo restaurar esta versión',
  historyLoadFailed: 'No se pudo cargar el historial de versiones',
} satisfies Translation<typeof getCanvasSurfaceCopy>;
