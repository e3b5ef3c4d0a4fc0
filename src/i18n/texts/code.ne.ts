/*
 * Nepali text for code views, keyed by the English original.
 */
import type hindi from './code.hi';

/**
 * The Hindi table sets the keys, so a missing one fails type checking.
 */
const texts: Record<keyof typeof hindi, string> = {
  'Showing {{p0}} of {{p1}} lines': '{{p1}} मध्ये {{p0}} लाइन देखाइएको छ',
};

export default texts;
