/*
 * Hindi toolbar labels for a canvas: document types, view modes, save states and tab descriptions.
 */
import type { getCanvasToolbarCopy } from '@/canvas/copy/canvasToolbar.copy';
import type { Translation } from '@/i18n/copy';

export default {
  typeLabels: {
    html: 'HTML',
    react: 'React',
    code: 'कोड',
    markdown: 'Markdown',
    mermaid: 'डायग्राम',
    svg: 'SVG',
    javascript: 'JS',
    python: 'Python',
  },
  preview: 'झलक',
  splitView: 'स्प्लिट व्यू',
  // टैब has one form for singular and plural here, so the count needs no branch.
  closedTabs: (count) => `${count} बंद टैब`,
  // The title comes first and the new marker follows a comma, so a tab titled "Notes" becomes
  // "Notes, नया".
  newTab: (title) => `${title}, नया`,
  closeCanvas: 'कैनवास बंद करें',
  maximize: 'बड़ा करें',
  saving: 'सेव हो रहा है…',
  saved: 'सेव हो गया',
  conflict: 'टकराव',
  offline: 'ऑफ़लाइन',
  recentlyClosed: 'हाल में बंद किए गए',
} satisfies Translation<typeof getCanvasToolbarCopy>;
