/*
 * Bengali labels for the canvas toolbar: document type badges, view modes, save states and tabs.
 * Technical names such as HTML and React stay in Latin script.
 */
import type { getCanvasToolbarCopy } from '@/canvas/copy/canvasToolbar.copy';
import type { Translation } from '@/i18n/copy';

export default {
  typeLabels: {
    html: 'HTML',
    react: 'React',
    code: 'কোড',
    markdown: 'Markdown',
    mermaid: 'ডায়াগ্রাম',
    svg: 'SVG',
    javascript: 'JS',
    python: 'Python',
  },
  preview: 'প্রিভিউ',
  splitView: 'স্প্লিট ভিউ',
  closedTabs: (count) => `${count}টি বন্ধ ট্যাব`,
  // The title leads and the marker for a new tab follows it.
  newTab: (title) => `${title}, নতুন`,
  closeCanvas: 'ক্যানভাস বন্ধ করুন',
  maximize: 'বড় করুন',
  saving: 'সেভ হচ্ছে…',
  saved: 'সেভ হয়েছে',
  conflict: 'অমিল',
  offline: 'অফলাইন',
  recentlyClosed: 'সম্প্রতি বন্ধ করা',
} satisfies Translation<typeof getCanvasToolbarCopy>;
