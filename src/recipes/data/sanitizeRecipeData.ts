/*
 * Cleans the fields of a recipe before they are saved. The fields listed in `CLEANERS` get their
 * own treatment, then the whole result passes through JSON, which repairs texts at any depth and
 * yields a plain copy.
 */
import { asText, isRecord, stripLoneSurrogates } from '@/services/parse';

export type RecipeFields = Record<string, unknown>;

/**
 * Zero and `false` are kept. Anything that isn't an array becomes an empty list.
 */
const withoutEmptyItems = (value: unknown): unknown[] =>
  Array.isArray(value) ? value.filter((item) => item !== null && item !== undefined && item !== '') : [];

/** Removes `confidence` and `source`, which only say how a variable was detected. Adds a missing id or name. */
function cleanVariable(variable: unknown, index: number) {
  // A label such as "Guest name" gives a missing name the value "guest_name".
  if (!isRecord(variable)) return variable;
  const { confidence: _confidence, source: _source, ...rest } = variable;
  return {
    ...rest,
    id: rest.id || `var_${Date.now()}_${index}_${Math.random().toString(36).slice(2, 11)}`,
    name: rest.name || asText(rest.label)?.toLowerCase().replace(/\s+/g, '_'),
  };
}

const CLEANERS: Record<string, (value: unknown) => unknown> = {
  variables: (value) => withoutEmptyItems(value).map(cleanVariable),
  tags: withoutEmptyItems,
  required_toolkits: withoutEmptyItems,
  icon: (value) => asText(value)?.trim() ?? 'sparkles',
};

/** Prepares a recipe's fields for saving. */
export function sanitizeRecipeData(data: RecipeFields): RecipeFields {
  const cleaned = { ...data };
  for (const [name, clean] of Object.entries(CLEANERS)) {
    // An absent field stays absent, so a partial update doesn't gain empty lists or a default
    // icon.
    if (data[name] !== undefined) cleaned[name] = clean(data[name]);
  }
  // `JSON.stringify` throws on circular references and BigInts. It also drops object fields that
  // are `undefined`.
  try {
    // Removes half emojis from all texts.
    return JSON.parse(
      JSON.stringify(cleaned, (_, value) => (typeof value === 'string' ? stripLoneSurrogates(value) : value)),
    );
  } catch (error) {
    console.error('[sanitizeRecipeData] JSON serialization failed:', error);
    console.error('[sanitizeRecipeData] Problematic data:', data);
    throw new Error('Recipe data contains invalid JSON');
  }
}
