import { asText, isRecord, stripLoneSurrogates } from '@/services/parse';

export type RecipeFields = Record<string, unknown>;

const listOf = (value: unknown): unknown[] =>
  Array.isArray(value) ? value.filter((item) => item !== null && item !== undefined && item !== '') : [];

/** Removes `confidence` and `source`, which only say how a variable was detected. Adds a missing id or name. */
function cleanVariable(variable: unknown, index: number) {
  if (!isRecord(variable)) return variable;
  const { confidence: _confidence, source: _source, ...kept } = variable;
  return {
    ...kept,
    id: kept.id || `var_${Date.now()}_${index}_${Math.random().toString(36).slice(2, 11)}`,
    name: kept.name || asText(kept.label)?.toLowerCase().replace(/\s+/g, '_'),
  };
}

const CLEANERS: Record<string, (value: unknown) => unknown> = {
  variables: (value) => listOf(value).map(cleanVariable),
  tags: listOf,
  required_toolkits: listOf,
  icon: (value) => asText(value)?.trim() ?? 'sparkles',
};

/** Returns the fields in a form that the service can store. */
export function sanitizeRecipeData(data: RecipeFields): RecipeFields {
  const cleaned = { ...data };
  for (const [name, clean] of Object.entries(CLEANERS)) {
    if (data[name] !== undefined) cleaned[name] = clean(data[name]);
  }
  try {
    return JSON.parse(
      JSON.stringify(cleaned, (_, value) => (typeof value === 'string' ? stripLoneSurrogates(value) : value)),
    );
  } catch (error) {
    console.error('[sanitizeRecipeData] JSON serialization failed:', error);
    console.error('[sanitizeRecipeData] Problematic data:', data);
    throw new Error('Recipe data contains invalid JSON');
  }
}
