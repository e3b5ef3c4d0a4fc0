/*
 * Translates the labels around rendered charts, diagrams and long code into Japanese.
 */
import type { Translation } from '@/i18n/copy';
import type { markdownTexts } from '@/markdown/markdownTexts.copy';

/**
 * The line count swaps its tokens: p0=20 and p1=100 give 100行中20行を表示, total first.
 */
export default {
  Series: '系列',
  'Show data': 'データを表示',
  'Hide data': 'データを隠す',
  'Preparing chart…': 'グラフを準備中…',
  'Preparing diagram…': '図を準備中…',
  Diagram: '図',
  'Showing {{p0}} of {{p1}} lines': '{{p1}}行中{{p0}}行を表示',
  Expand: '展開',
  Collapse: '折りたたむ',
} satisfies Translation<typeof markdownTexts>;
