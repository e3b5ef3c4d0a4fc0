/*
 * Maps English phrases for rendered charts, diagrams and long text to Indonesian; {{p0}} and
 * {{p1}} keep their order, giving the shown lines before the total.
 */
import type { Translation } from '@/i18n/copy';
import type { markdownTexts } from '@/markdown/markdownTexts.copy';

export default {
  Series: 'Seri',
  'Show data': 'Tampilkan data',
  'Hide data': 'Sembunyikan data',
  'Preparing chart…': 'Menyiapkan grafik…',
  'Preparing diagram…': 'Menyiapkan diagram…',
  Diagram: 'Diagram',
  'Showing {{p0}} of {{p1}} lines': 'Menampilkan {{p0}} dari {{p1}} baris',
  Expand: 'Bentangkan',
  Collapse: 'Ciutkan',
} satisfies Translation<typeof markdownTexts>;
