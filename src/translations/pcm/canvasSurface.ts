/*
 * Nigerian Pidgin text for the canvas display area: loading messages by runtime, renderer names,
 * and failures to render, restore or load history.
 */
import type { getCanvasSurfaceCopy } from '@/canvas/copy/canvasSurface.copy';
import type { Translation } from '@/i18n/copy';

export default {
  loading: {
    reactPreview: 'Preview dey load…',
    jsRuntime: 'JavaScript dey start…',
    pythonRuntime: 'Python dey start…',
    diagram: 'We dey draw the diagram…',
  },
  rendererNames: { html: 'HTML page', svg: 'SVG picture', code: 'Code editor' },
  // The name leads and a colon follows, so it needs no grammatical agreement: “Code editor” gives
  // “Code editor: this document too big”.
  renderError: (name) => `${name}: this document too big`,
  preview: 'Preview',
  openLatest: 'Open the first page',
  tryAgain: 'Try again',
  unexpectedError: 'Something wey we no expect happen.',
  restoreFailed: 'We no fit bring back this version',
  historyLoadFailed: 'We no fit load the version history',
} satisfies Translation<typeof getCanvasSurfaceCopy>;
