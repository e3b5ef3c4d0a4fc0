/*
 * Holds what the canvas says in place of a document or its history: while a runtime loads, and
 * when a page fails, is too large or got stuck.
 */
import { defineCopy } from '@/i18n/copy';

export const getCanvasSurfaceCopy = defineCopy('canvasSurface', {
  loading: {
    reactPreview: 'Loading preview…',
    jsRuntime: 'Starting JavaScript…',
    pythonRuntime: 'Starting Python…',
    diagram: 'Drawing diagram…',
  },
  rendererNames: {
    html: 'HTML page',
    svg: 'SVG image',
    code: 'Code editor',
  },
  // Takes a readable name like those in `rendererNames`: “SVG image: this document is too large”.
  renderError: (name: string) => `${name}: this document is too large`,
  preview: 'Preview',
  openLatest: 'Open the start page',
  tryAgain: 'Try again',
  unexpectedError: 'Something unexpected went wrong.',
  gotStuck: 'This page got stuck the last time it ran, so it hasn’t started by itself.',
  runAgain: 'Run again',
  writtenIsGone: 'What you filled in on this page will be gone.',
  restoreFailed: 'Couldn’t restore this version',
  historyLoadFailed: 'Couldn’t load the version history',
});
