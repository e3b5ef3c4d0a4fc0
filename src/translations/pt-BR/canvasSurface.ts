/*
 * Brazilian Portuguese texts for the canvas display area: loading steps per kind of content,
 * renderer names, and errors.
 */
import type { getCanvasSurfaceCopy } from '@/canvas/copy/canvasSurface.copy';
import type { Translation } from '@/i18n/copy';

export default {
  loading: {
    reactPreview: 'Carregando a prévia…',
    jsRuntime: 'Iniciando o JavaScript…',
    pythonRuntime: 'Iniciando o Python…',
    diagram: 'Desenhando o diagrama…',
  },
  rendererNames: { html: 'Página HTML', svg: 'Imagem SVG', code: 'Editor de código' },
  // Putting the name before a colon keeps the sentence independent of its gender: "Imagem SVG"
  // gives "Imagem SVG: este documento é grande demais".
  renderError: (name) => `${name}: este documento é grande demais`,
  preview: 'Prévia',
  openLatest: 'Abrir a página inicial',
  tryAgain: 'Tentar de novo',
  unexpectedError: 'Ocorreu um erro inesperado.',
  restoreFailed: 'Não foi possível restaurar esta versão',
  historyLoadFailed: 'Não foi possível carregar o histórico de versões',
} satisfies Translation<typeof getCanvasSurfaceCopy>;
