/*
 * Holds the texts around the canvas tabs: type names, view modes, the saving state and closed
 * tabs.
 */
import { defineCopy } from '@/i18n/copy';

export const getCanvasToolbarCopy = defineCopy('canvasToolbar', {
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
  // 1 gives “1 closed tab”, and 2 gives “2 closed tabs”.
  closedTabs: (count: number) => `${count} closed ${count === 1 ? 'tab' : 'tabs'}`,
  // Read out instead of the bare title, as the dot is only visual.
  newTab: (title: string) => `${title}, new`,
  closeCanvas: 'Close canvas',
  maximize: 'Maximize',
  saving: 'Saving…',
  saved: 'Saved',
  conflict: 'Conflict',
  offline: 'Offline',
  recentlyClosed: 'Recently closed',
});
