/*
 * Gives German texts for charts, diagrams and shortened content in rendered Markdown, keyed by the
 * English text.
 */
import type { Translation } from '@/i18n/copy';
import type { markdownTexts } from '@/markdown/markdownTexts.copy';

/**
 * The {{p0}} and {{p1}} markers must survive translation unchanged: filled with 20 and 300, the
 * line text reads "20 von 300 Zeilen".
 */
export default {
  Series: 'Reihe',
  'Show data': 'Daten anzeigen',
  'Hide data': 'Daten ausblenden',
  'Preparing chart…': 'Grafik wird vorbereitet…',
  'Preparing diagram…': 'Diagramm wird vorbereitet…',
  Diagram: 'Diagramm',
  'Showing {{p0}} of {{p1}} lines': '{{p0}} von {{p1}} Zeilen',
  Expand: 'Ausklappen',
  Collapse: 'Einklappen',
} satisfies Translation<typeof markdownTexts>;
