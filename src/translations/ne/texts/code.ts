import type hindi from '@/translations/hi/texts/code';

/**
 * Nepali names the total first, so the placeholders swap places: 50 of 200 becomes “200 मध्ये 50
 * लाइन देखाइएको छ”.
 */
const texts: Record<keyof typeof hindi, string> = {
  'Showing {{p0}} of {{p1}} lines': '{{p1}} मध्ये {{p0}} लाइन देखाइएको छ',
};

export default texts;
