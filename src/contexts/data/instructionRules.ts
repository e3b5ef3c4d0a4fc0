import { asTexts } from '@/services/parse';

export const MAX_INSTRUCTIONS = 5;
export const MAX_INSTRUCTION_LENGTH = 2000;
export const WARNING_LENGTH = 1800;
export const MAX_TOTAL_LENGTH = 6000;

/** Older contexts hold one text in place of a list. */
export const readInstructions = (stored: unknown) =>
  asTexts(Array.isArray(stored) ? stored : [stored]).map((text) => text.slice(0, MAX_INSTRUCTION_LENGTH));

/** What is saved of the items. */
export const cleanInstructions = (items: string[]) => items.map((text) => text.trim()).filter(Boolean);

export function judgeInstructions(items: string[], saved: string[]) {
  const cleaned = cleanInstructions(items);
  const total = cleaned.join('\n\n').length;
  return {
    cleaned,
    total,
    isDirty: JSON.stringify(cleaned) !== JSON.stringify(cleanInstructions(saved)),
    isOverBudget: total > MAX_TOTAL_LENGTH,
    hasBlank: cleaned.length < items.length,
    hasRoom: cleaned.length < MAX_INSTRUCTIONS,
  };
}
