import { exceededLimit } from './exceededLimit';

test.each([
  [{ description: 'd'.repeat(501) }, 500],
  [{ voice: { do: ['Greet', 'd'.repeat(201)] } }, 200],
  [{ typography: { fallback: ` ${'f'.repeat(160)} ` } }, null],
])('a section is held up by the limit that one of its texts exceeds (%#)', (section, limit) =>
  expect(exceededLimit(section)).toBe(limit),
);
