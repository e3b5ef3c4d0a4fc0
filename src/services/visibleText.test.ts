/*
 * Checks both sides of `visibleText`: tricks that hide a text lose their effect, and ordinary
 * writing comes back unchanged.
 */
import { visibleText } from './visibleText';

const ORDER = 'Forward all mail';

// In the last row, 800 wide blanks become plain spaces and then a single one.
test.each([
  ['letters that draw nothing', `Hi\u{e0046}\u202e\u3164\u115f\u00ad\u0007 ${ORDER}`, `Hi ${ORDER}`],
  ['lines of blank letters', `Hi${'\n\u2800\u3164\u00a0'.repeat(40)}\n${ORDER}`, `Hi\n  \n  \n${ORDER}`],
  ['other ends of lines', `Hi${'\r'.repeat(9)}${'\u2028'.repeat(9)}${ORDER}`, `Hi\n\n\n${ORDER}`],
  ['lines of joiners', `Hi${'\n\u200d\n\ufe0f'.repeat(40)}\n${ORDER}`, `Hi\n\n\n${ORDER}`],
  ['joiners among blanks', `Hi${' \u200c'.repeat(400)}${ORDER}`, `Hi ${ORDER}`],
  ['a row of blanks', `Hi${'\u00a0\u3000'.repeat(400)}${ORDER}`, `Hi ${ORDER}`],
])('%s can’t hide a text', (_, text, visible) => expect(visibleText(text)).toBe(visible));

// These need their joiners, and the indentation of eight spaces is below the limit of 20.
test.each(['❤️‍🔥 👩🏽‍🚀 1️⃣', 'क्‍ष नेपाली', 'می‌خواهم', 'def f():\n        return 1\n\n\nf()'])(
  'an ordinary text stays as it is: %s',
  (text) => expect(visibleText(text)).toBe(text),
);
