/*
 * Pidgin wording for charts, diagrams and collapsible content in rendered Markdown.
 */
import type { Translation } from '@/i18n/copy';
import type { markdownTexts } from '@/markdown/markdownTexts.copy';

/**
 * Placeholders are plain text here; with 20 and 300 filled in, the line count reads "Na 20 out of
 * 300 lines dey show".
 */
export default {
  Series: 'Series',
  'Show data': 'Show data',
  'Hide data': 'Hide data',
  'Preparing chart…': 'We dey prepare the chart…',
  'Preparing diagram…': 'We dey prepare the diagram…',
  Diagram: 'Diagram',
  'Showing {{p0}} of {{p1}} lines': 'Na {{p0}} out of {{p1}} lines dey show',
  Expand: 'Open am',
  Collapse: 'Fold am',
} satisfies Translation<typeof markdownTexts>;
