import {
  asAnyText,
  asFlag,
  asNumber,
  asOneOf,
  asRecord,
  asRecords,
  asText,
  asTexts,
  parseJson,
  stripLoneSurrogates,
} from '@/services/parse';

export const RECIPE_VISIBILITIES = ['private', 'unlisted', 'public', 'team', 'enterprise'] as const;
export type RecipeVisibility = (typeof RECIPE_VISIBILITIES)[number];

/** The types that the editor offers for a variable. */
export const VARIABLE_TYPES = [
  'text',
  'textarea',
  'number',
  'select',
  'multiselect',
  'date',
  'datetime',
  'time',
  'url',
  'email',
  'toggle',
  'slider',
  'color',
  'project',
  'image',
  'file',
  'location',
] as const;
export type VariableType = (typeof VARIABLE_TYPES)[number];

/** An input that fills a placeholder in the prompt. Keeps unknown fields, which saving would otherwise remove. */
export type RecipeVariable = Record<string, unknown> & {
  id: string;
  /** Such as "city" for {{city}}. */
  name: string;
  /** A `VariableType`, or a type that this version of the app doesn't know. */
  type: string;
  label?: string;
  required?: boolean;
  placeholder?: string;
  options?: string[];
  defaultValue?: string;
  min?: number;
  max?: number;
  step?: number;
  trueLabel?: string;
  falseLabel?: string;
  minDate?: string;
  maxDate?: string;
};

/** A stored prompt with placeholders, such as "The weather in {{city}}", which the user fills in. */
export type RecipeRecord = ReturnType<typeof readRecipe>;

export const RECIPE_COLUMNS =
  '*, recipe_favorites!left(user_id), profiles!recipes_user_id_fkey(id, display_name, avatar_url)';

export const readAuthor = (profile: Record<string, unknown>) => ({
  id: asText(profile.id) ?? '',
  display_name: asText(profile.display_name),
  avatar_url: asText(profile.avatar_url),
});

/** Some recipes contain their lists as JSON text. */
const parseList = (list: unknown) => (typeof list === 'string' ? parseJson(list) : list);

/** Limits for what the app renders: a recipe may come from a stranger. */
const MAX_VARIABLES = 200;
const MAX_OPTIONS = 500;
const MAX_DEFAULT_LENGTH = 100_000;

const readDefault = (value: unknown) =>
  ['string', 'number', 'boolean'].includes(typeof value) || Array.isArray(value)
    ? String(value).slice(0, MAX_DEFAULT_LENGTH)
    : undefined;

const readVariable = (variable: Record<string, unknown>): RecipeVariable => ({
  ...variable,
  id: asText(variable.id) ?? '',
  name: asText(variable.name) ?? '',
  type: asText(variable.type) ?? 'text',
  label: asAnyText(variable.label),
  required: !!variable.required,
  placeholder: asAnyText(variable.placeholder),
  options: Array.isArray(variable.options) ? asTexts(variable.options.slice(0, MAX_OPTIONS)) : undefined,
  defaultValue: readDefault(variable.defaultValue),
  min: asNumber(variable.min) ?? undefined,
  max: asNumber(variable.max) ?? undefined,
  step: asNumber(variable.step) ?? undefined,
  trueLabel: asAnyText(variable.trueLabel),
  falseLabel: asAnyText(variable.falseLabel),
  minDate: asAnyText(variable.minDate),
  maxDate: asAnyText(variable.maxDate),
});

export const readVariables = (list: unknown) =>
  asRecords(parseList(list), (variable) => variable)
    .slice(0, MAX_VARIABLES)
    .map(readVariable);

/** An option such as `reasoning` is a flag, or a record with `enabled`. */
export const isRecipeOptionEnabled = (option: unknown) =>
  option === true || asRecord(option).enabled === true;

/** Removes half emojis, which can't be encoded in a link. */
const readWithoutHalfEmojis = (text: unknown) => stripLoneSurrogates(asText(text) ?? '') || null;

/** Such a recipe opens a voice call that follows its prompt. */
export const isVoiceRecipe = ({ output_type }: { output_type: string | null }) =>
  output_type === 'live_voice';

export const readRecipe = (row: Record<string, unknown>) => ({
  id: asText(row.id) ?? '',
  user_id: asText(row.user_id),
  title: readWithoutHalfEmojis(row.title) ?? '',
  description: readWithoutHalfEmojis(row.description),
  prompt_template: asText(row.prompt_template) ?? '',
  variables: readVariables(row.variables),
  category: asText(row.category),
  tags: asTexts(row.tags),
  icon: readWithoutHalfEmojis(row.icon),
  color: asText(row.color),
  visibility: asOneOf(RECIPE_VISIBILITIES, row.visibility) ?? 'private',
  team_id: asText(row.team_id),
  enterprise_id: asText(row.enterprise_id),
  mode: row.mode === 'agent' ? ('agent' as const) : ('standard' as const),
  model_id: asText(row.model_id),
  agent_model_id: asText(row.agent_model_id),
  output_type: asText(row.output_type),
  options: asRecord(row.options),
  // The contexts that the author has attached.
  baked_context_ids: asTexts(row.baked_context_ids),
  required_toolkits: asTexts(parseList(row.required_toolkits)),
  is_agentic: asFlag(row.is_agentic),
  use_count: asNumber(row.use_count) ?? 0,
  uses_7d: asNumber(row.uses_7d),
  trending_score: asNumber(row.trending_score),
  created_at: asText(row.created_at),
  // If the slug contains half an emoji, links use the id: a cleaned slug would lead nowhere.
  slug: readWithoutHalfEmojis(row.slug) === row.slug ? asText(row.slug) : null,
  cover_image_url: asText(row.cover_image_url),
  workflow_image_url: asText(row.workflow_image_url),
  marketing_tagline: asText(row.marketing_tagline),
  avg_rating: asNumber(row.avg_rating),
  rating_count: asNumber(row.rating_count) ?? 0,
  fork_count: asNumber(row.fork_count) ?? 0,
  // The backend returns only the user's own favourites.
  is_favorite: Array.isArray(row.recipe_favorites) && row.recipe_favorites.length > 0,
  author: row.profiles ? readAuthor(asRecord(row.profiles)) : null,
});
