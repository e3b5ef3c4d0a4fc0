/*
 * Gives Nepali wording for charts, diagrams and collapsible content in markdown.
 */
import type { Translation } from '@/i18n/copy';
import type { markdownTexts } from '@/markdown/markdownTexts.copy';

/**
 * The line count swaps its placeholders: p0 = 20 and p1 = 300 read “300 मध्ये 20 लाइन देखाइएको छ”.
 */
export default {
  Series: 'शृङ्खला',
  'Show data': 'डेटा देखाउनुहोस्',
  'Hide data': 'डेटा लुकाउनुहोस्',
  'Preparing chart…': 'चार्ट तयार हुँदै छ…',
  'Preparing diagram…': 'रेखाचित्र तयार हुँदै छ…',
  Diagram: 'रेखाचित्र',
  'Showing {{p0}} of {{p1}} lines': '{{p1}} मध्ये {{p0}} लाइन देखाइएको छ',
  Expand: 'खोल्नुहोस्',
  Collapse: 'खुम्च्याउनुहोस्',
} satisfies Translation<typeof markdownTexts>;
