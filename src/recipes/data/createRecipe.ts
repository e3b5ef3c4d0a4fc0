/*
 * Creates a recipe through the service and then marks the cached recipes as outdated. The fields
 * are first cleaned by name, then passed through JSON, which repairs the strings at any depth.
 */
import { useMutation } from '@tanstack/react-query';
import { currentIosUiText } from '@/i18n/uiText';
import { callApi } from '@/services/callApi';
import { asRecord, asText, isRecord } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { apiPath } from '@/services/requests';
import { recipeWrites } from '../recipeWrites.copy';
import { readRecipe } from './recipeRecord';

type Fields = Record<string, unknown>;

const listOf = (value: unknown): unknown[] =>
  Array.isArray(value) ? value.filter((item) => item !== null && item !== undefined && item !== '') : [];

/** `confidence` and `source` only tell how a variable was detected. */
function cleanVariable(variable: unknown, index: number) {
  // Entries that aren't records pass through unchanged.
  if (!isRecord(variable)) return variable;
  const { confidence: _confidence, source: _source, ...kept } = variable;
  // The index keeps ids apart that are made in the same millisecond. An empty name is replaced as
  // well as a missing one: the label "Due Date" gives `due_date`.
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

/** The database refuses half an emoji, as cutting a text may leave one. */
const withoutLoneSurrogates = (text: string) =>
  text.replace(/([\ud800-\udbff][\udc00-\udfff])|[\ud800-\udfff]/g, '$1');

/** The given fields as the service can store them. */
export function sanitizeRecipeData(data: Fields): Fields {
  // A shallow copy is enough to leave the caller's object alone, as the cleaners build new arrays
  // and objects.
  const cleaned = { ...data };
  for (const [name, clean] of Object.entries(CLEANERS)) {
    // A field that wasn't given stays absent, and isn't turned into an empty list. A `null` list
    // does become `[]`.
    if (data[name] !== undefined) cleaned[name] = clean(data[name]);
  }
  // The round trip also drops keys whose value is `undefined`. It throws if the data refers to
  // itself.
  return JSON.parse(
    JSON.stringify(cleaned, (_, value) => (typeof value === 'string' ? withoutLoneSurrogates(value) : value)),
  );
}

function createRecipe(fields: Fields) {
  // The two ids are taken out, so that each is passed on just for the visibility it belongs to.
  // With `team`, an `enterprise_id` is left undefined.
  const { enterprise_id, team_id, ...recipe } = sanitizeRecipeData(fields);
  return callApi(apiPath`recipes`, {
    body: {
      ...recipe,
      enterprise_id: (recipe.visibility === 'enterprise' && enterprise_id) || undefined,
      team_id: (recipe.visibility === 'team' && team_id) || undefined,
    },
    fallbackMessage: currentIosUiText(recipeWrites, 'Failed to create recipe'),
    parse: (answer) => readRecipe(asRecord(asRecord(answer).recipe)),
  });
}

export const useCreateRecipe = () =>
  useMutation({
    mutationFn: createRecipe,
    onSuccess: () => void queryClient.invalidateQueries({ queryKey: queryKeys.recipes.all }),
  });
