import type { RecipeVariable } from '@/recipes/data/recipeRecord';
import { newVariableId, splitAtPlaceholders } from '@/recipes/editor/data/prompts/localAnalysis';

/** Values of these types are attached to the message, without a placeholder. */
const ATTACHED_TYPES = ['file', 'gallery', 'image', 'meeting', 'project'];

/** "first_name" and "firstName" give "First Name". */
export const formatVariableLabel = (name: string) =>
  name
    .replaceAll('_', ' ')
    .replace(/[A-Z]/g, ' $&')
    .trim()
    .split(' ')
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1).toLowerCase())
    .join(' ');

const hasHintOrOptions = ({ placeholder, options }: RecipeVariable) =>
  Boolean(placeholder || options?.length);

const hasVariableCustomizations = (variable: RecipeVariable) =>
  hasHintOrOptions(variable) ||
  variable.type !== 'text' ||
  (Boolean(variable.label) && variable.label !== formatVariableLabel(variable.name));

/** Whether replacing the variable needs the author's confirmation. */
export const isWorthKeeping = (variable: RecipeVariable) =>
  hasHintOrOptions(variable) || typeof variable.min === 'number' || typeof variable.max === 'number';

/** A placeholder may name a part of the value, as in {{place.city}}. */
const isVariableGroundedInPrompt = ({ name, type }: RecipeVariable, prompt: string) =>
  ATTACHED_TYPES.includes(type) || prompt.includes(`{{${name}}}`) || prompt.includes(`{{${name}.`);

export const lacksOptions = ({ type, options }: RecipeVariable) =>
  (type === 'select' || type === 'multiselect') && !options?.some((option) => option.trim());

/** Returns the detected variables with the author's settings, then the others that are still needed. */
export function mergeVariables(
  existing: RecipeVariable[],
  detected: RecipeVariable[],
  { keepExistingType, prompt }: { keepExistingType: boolean; prompt: string },
): RecipeVariable[] {
  const merged = detected.map((found, index) => {
    const authored = existing.find(({ name }) => name === found.name);
    if (!authored) return found;
    // "text" is the default.
    const hasChosenType = authored.type !== 'text';
    const settings = Object.entries(authored).filter(([, value]) => value !== undefined);
    return {
      ...found,
      ...Object.fromEntries(settings),
      id: authored.id || found.id || newVariableId(index),
      label:
        (hasVariableCustomizations(authored) ? authored.label : found.label) ||
        formatVariableLabel(found.name),
      type: keepExistingType || hasChosenType ? authored.type : found.type,
    };
  });
  const undetected = existing.filter((variable) => !detected.some(({ name }) => name === variable.name));
  return [...merged, ...undetected.filter((variable) => isVariableGroundedInPrompt(variable, prompt))];
}

/** Splits a prompt at its placeholders: "Hi {{name}}!" becomes "Hi ", "{{name}}" and "!". */
export const segmentsOf = (prompt: string) =>
  splitAtPlaceholders(prompt)
    .map((piece, position) => {
      // Text and names of placeholders alternate.
      const isVariable = position % 2 === 1;
      return { text: isVariable ? `{{${piece}}}` : piece, position, isVariable };
    })
    .filter(({ text }) => text);
