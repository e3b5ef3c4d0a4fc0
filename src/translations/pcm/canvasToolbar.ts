/*
 * Nigerian Pidgin labels for a canvas toolbar: document types, view controls and the save state.
 */
import type { getCanvasToolbarCopy } from '@/canvas/copy/canvasToolbar.copy';
import type { Translation } from '@/i18n/copy';

export default {
  typeLabels: {
    html: 'HTML',
    react: 'React',
    code: 'Code',
    markdown: 'Markdown',
    mermaid: 'Diagram',
    svg: 'SVG',
    javascript: 'JS',
    python: 'Python',
  },
  preview: 'Preview',
  splitView: 'Split view',
  // The noun sits mid-phrase, so the choice is made inside the template: 1 gives “1 tab wey you
  // close”, 3 gives “3 tabs wey you close”.
  closedTabs: (count) => `${count} ${count === 1 ? 'tab' : 'tabs'} wey you close`,
  closeCanvas: 'Close canvas',
  maximize: 'Make am big',
  saving: 'E dey save…',
  saved: 'E don save',
  conflict: 'E clash',
  offline: 'Offline',
  recentlyClosed: 'Wetin you just close',
} satisfies Translation<typeof getCanvasToolbarCopy>;
