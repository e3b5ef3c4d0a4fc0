/*
 * Maps English chart, diagram and line-count captions to Malay.
 */
import type { Translation } from '@/i18n/copy';
import type { markdownTexts } from '@/markdown/markdownTexts.copy';

/**
 * Keep {{p0}} and {{p1}} intact in the values; filled with 20 and 300, the caption reads
 * "Memaparkan 20 daripada 300 baris".
 */
export default {
  Series: 'Siri',
  'Show data': 'Tunjukkan data',
  'Hide data': 'Sembunyikan data',
  'Preparing chart…': 'Menyediakan carta…',
  'Preparing diagram…': 'Menyediakan rajah…',
  Diagram: 'Rajah',
  'Showing {{p0}} of {{p1}} lines': 'Memaparkan {{p0}} daripada {{p1}} baris',
  Expand: 'Kembangkan',
  Collapse: 'Kuncupkan',
} satisfies Translation<typeof markdownTexts>;
