/*
 * Maps English chart, diagram and line-count labels to Arabic, keyed by the English text.
 */
import type { Translation } from '@/i18n/copy';
import type { markdownTexts } from '@/markdown/markdownTexts.copy';

/**
 * {{p0}} and {{p1}} are literal tokens here; filled with 10 and 40, the line label reads «الأسطر
 * المعروضة: 10 من 40».
 */
export default {
  Series: 'سلسلة',
  'Show data': 'إظهار البيانات',
  'Hide data': 'إخفاء البيانات',
  'Preparing chart…': 'جارٍ تحضير الرسم البياني…',
  'Preparing diagram…': 'جارٍ تحضير المخطط…',
  Diagram: 'مخطط',
  'Showing {{p0}} of {{p1}} lines': 'الأسطر المعروضة: {{p0}} من {{p1}}',
  Expand: 'توسيع',
  Collapse: 'طي',
} satisfies Translation<typeof markdownTexts>;
