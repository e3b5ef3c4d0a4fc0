/*
 * Translates chart, diagram and collapsible-block labels into Hindi, keyed by English text.
 */
import type { Translation } from '@/i18n/copy';
import type { markdownTexts } from '@/markdown/markdownTexts.copy';

/**
 * Hindi puts the total first, so the markers swap places: p0=20 and p1=100 read "100 में से 20
 * लाइनें".
 */
export default {
  Series: 'सीरीज़',
  'Show data': 'डेटा दिखाएँ',
  'Hide data': 'डेटा छिपाएँ',
  'Preparing chart…': 'चार्ट तैयार हो रहा है…',
  'Preparing diagram…': 'डायग्राम तैयार हो रहा है…',
  Diagram: 'डायग्राम',
  'Showing {{p0}} of {{p1}} lines': '{{p1}} में से {{p0}} लाइनें दिख रही हैं',
  Expand: 'खोलें',
  Collapse: 'समेटें',
} satisfies Translation<typeof markdownTexts>;
