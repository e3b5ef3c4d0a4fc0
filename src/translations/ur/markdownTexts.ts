/*
 * Translates chart, diagram and code block controls into Urdu. In the line count the tokens swap
 * places: 20 of 80 is phrased with 80 first.
 */
import type { Translation } from '@/i18n/copy';
import type { markdownTexts } from '@/markdown/markdownTexts.copy';

export default {
  Series: 'سلسلہ',
  'Show data': 'ڈیٹا دکھائیں',
  'Hide data': 'ڈیٹا چھپائیں',
  'Preparing chart…': 'چارٹ تیار ہو رہا ہے…',
  'Preparing diagram…': 'خاکہ تیار ہو رہا ہے…',
  Diagram: 'خاکہ',
  'Showing {{p0}} of {{p1}} lines': '{{p1}} میں سے {{p0}} سطریں دکھائی جا رہی ہیں',
  Expand: 'پھیلائیں',
  Collapse: 'سمیٹیں',
} satisfies Translation<typeof markdownTexts>;
