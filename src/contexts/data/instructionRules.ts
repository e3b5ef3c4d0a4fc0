import { asTexts } from '@/services/parse';

export const MAX_INSTRUCTIONS = 5;
export const MAX_INSTRUCTION_LENGTH = 2000;
export const ITEM_WARNING_LENGTH = 1800;
export const MAX_TOTAL_LENGTH = 6000;

/** Older contexts have a single text instead of a list, which may be too long for one instruction. */
export const readInstructions = (stored: unknown) =>
  asTexts(Array.isArray(stored) ? stored : [stored]).flatMap(splitLong);

/**
 * Splits a long text into instructions, between two words if there is a space in the last fifth of the allowed length.
 */
const splitLong = (text: string) =>
  text.match(
    new RegExp(
      `[^]{${0.8 * MAX_INSTRUCTION_LENGTH},${MAX_INSTRUCTION_LENGTH}}(?=\\s|$)|[^]{1,${MAX_INSTRUCTION_LENGTH}}`,
      'gu',
    ),
  ) ?? [];

export const cleanInstructions = (items: string[]) => items.map((text) => text.trim()).filter(Boolean);

export function checkInstructions(items: string[], saved: string[]) {
  const cleaned = cleanInstructions(items);
  const total = cleaned.join('\n\n').length;
  return {
    cleaned,
    total,
    isDirty: JSON.stringify(cleaned) !== JSON.stringify(cleanInstructions(saved)),
    isOverBudget: total > MAX_TOTAL_LENGTH || cleaned.length > MAX_INSTRUCTIONS,
    hasLongItem: cleaned.some((item) => item.length > MAX_INSTRUCTION_LENGTH),
    hasBlank: cleaned.length < items.length,
    canAddItem: cleaned.length < MAX_INSTRUCTIONS,
  };
}
