/*
 * Maps the English labels around rendered charts, diagrams and long code to Simplified Chinese.
 */
import type { Translation } from '@/i18n/copy';
import type { markdownTexts } from '@/markdown/markdownTexts.copy';

/**
 * Both placeholders must survive translation: 20 and 85 give "显示 20 行，共 85 行".
 */
export default {
  Series: '系列',
  'Show data': '显示数据',
  'Hide data': '隐藏数据',
  'Preparing chart…': '正在准备图表…',
  'Preparing diagram…': '正在准备图示…',
  Diagram: '图示',
  'Showing {{p0}} of {{p1}} lines': '显示 {{p0}} 行，共 {{p1}} 行',
  Expand: '展开',
  Collapse: '收起',
} satisfies Translation<typeof markdownTexts>;
