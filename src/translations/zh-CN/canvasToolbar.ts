/*
 * Holds Simplified Chinese toolbar labels for the canvas: document types, view modes, save state
 * and closed tabs.
 */
import type { getCanvasToolbarCopy } from '@/canvas/copy/canvasToolbar.copy';
import type { Translation } from '@/i18n/copy';

export default {
  typeLabels: {
    html: 'HTML',
    react: 'React',
    code: '代码',
    markdown: 'Markdown',
    mermaid: '图示',
    svg: 'SVG',
    javascript: 'JS',
    python: 'Python',
  },
  preview: '预览',
  splitView: '分屏视图',
  // The measure word 个 sits between number and noun, so 2 gives '2 个已关闭的标签页'.
  closedTabs: (count) => `${count} 个已关闭的标签页`,
  closeCanvas: '关闭画布',
  maximize: '最大化',
  saving: '正在保存…',
  saved: '已保存',
  conflict: '冲突',
  offline: '离线',
  recentlyClosed: '最近关闭',
} satisfies Translation<typeof getCanvasToolbarCopy>;
