/*
 * Checks how stored instructions are split into items and how edited ones are measured against the
 * limits.
 */
import { checkInstructions, readInstructions } from './instructionRules';

test('stored instructions are read as a list, whatever their form', () => {
  expect(readInstructions('a'.repeat(2500))).toEqual(['a'.repeat(2000), 'a'.repeat(500)]);
  const words = 'word '.repeat(900).trim();
  expect(readInstructions(words).join('')).toBe(words);
  // The first cut falls after 1999 characters, just before a space, so the next item begins with
  // that space.
  expect(readInstructions(words).every((item) => item.length <= 2000 && /^ ?word/.test(item))).toBe(true);
  expect(readInstructions([1, ' ', 'a', 'b'])).toEqual(['a', 'b']);
  const nearlyFull = words.slice(0, 1899);
  expect(readInstructions([nearlyFull])).toEqual([nearlyFull]);
});

// The total includes two line breaks between items: 5 × 1199 + 4 × 2 = 6003.
test.each([
  [['a ', ''], { isDirty: false, hasBlank: true, total: 1 }],
  [['a'.repeat(2001)], { isOverBudget: false, hasLongItem: true }],
  [Array(5).fill('a'.repeat(1199)), { total: 6003, isOverBudget: true, canAddItem: false }],
  [Array(5).fill('a'.repeat(1198)), { total: 5998, isOverBudget: false, isDirty: true }],
])('edited items are checked as they would be saved (%#)', (items, verdict) => {
  expect(checkInstructions(items, ['a'])).toMatchObject(verdict);
});
