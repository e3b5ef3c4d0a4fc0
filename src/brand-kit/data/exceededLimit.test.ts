/*
 * Checks that one overlong text yields its limit, and that outer spaces don't count: 162
 * characters trim to 160.
 */
import { exceededLimit } from './exceededLimit';

test.each([
  [{ description: 'd'.repeat(501) }, 500],
  [{ voice: { do: ['Greet', 'd'.repeat(201)] } }, 200],
  [{ typography: { fallback: ` ${'f'.repeat(160)} ` } }, null],
])('returns the limit that one of a section’s texts exceeds (%#)', (section, limit) =>
  expect(exceededLimit(section)).toBe(limit),
);
