/*
 * Japanese labels for the canvas toolbar: content types, view modes, save states and closed tabs.
 */
import type { getCanvasToolbarCopy } from '@/canvas/copy/canvasToolbar.copy';
import type { Translation } from '@/i18n/copy';

export default {
  typeLabels: {
    html: 'HTML',
    react: 'React',
    code: 'コード',
    markdown: 'Markdown',
    mermaid: '図',
    svg: 'SVG',
    javascript: 'JS',
    python: 'Python',
  },
  preview: 'プレビュー',
  splitView: '分割表示',
  // Zero gets no special wording: 0 gives '閉じたタブ0件'.
  closedTabs: (count) => `閉じたタブ${count}件`,
  closeCanvas: 'キャンバスを閉じる',
  maximize: '最大化',
  saving: '保存中…',
  saved: '保存済み',
  conflict: '競合',
  offline: 'オフライン',
  recentlyClosed: '最近閉じたタブ',
} satisfies Translation<typeof getCanvasToolbarCopy>;
