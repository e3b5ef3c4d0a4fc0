import type { RecipeVariable } from '@/recipes/data/recipeRecord';
import { shorten } from '@/services/shorten';

export const OUTPUT_TYPES = ['chat', 'image', 'video', 'audio'] as const;
export type OutputType = (typeof OUTPUT_TYPES)[number];

/** How a recipe should run, according to its prompt. */
export type ModelRecommendation = {
  suggested_mode: 'standard' | 'agent';
  suggested_ai_mode: string | null;
  suggested_model_id: string | null;
  suggested_agent_model_id: string | null;
  suggested_output_type: OutputType;
  reasoning_recommended: boolean;
  web_search_recommended: boolean;
  reason: string;
  /** From 0 to 1. */
  confidence: number;
};

/** The analysis of a recipe's prompt, by the service or on the device. */
export type PromptAnalysis = {
  /** From 1 to 5. */
  qualityScore: number;
  qualityTips: string[];
  variables: RecipeVariable[];
  metadata: {
    name: string;
    description: string;
    category: string;
    icon: string;
    color: string;
    tags: string[];
    mode: 'standard' | 'agent';
    outputType: OutputType | null;
  };
  toolSuggestions: { tool: 'webSearch' | 'reasoning'; recommended: boolean; reason: string }[];
  requiredToolkits: string[];
  /** `buildModelRecommendation` replaces null. */
  modelRecommendation: { [Field in keyof ModelRecommendation]: ModelRecommendation[Field] | null };
};

export const newVariableId = (...infix: number[]) =>
  ['var', Date.now(), ...infix, Math.random().toString(36).slice(2, 11)].join('_');

/** Matches whole words of a name, because a "country" is no "count", and a "candidate" no "date". */
const word = (words: string) => new RegExp(`(?:^|_)(?:${words})s?(?:_|$)`);

/** The first match decides. "text" means a long text only in a longer name, such as "letter_text". */
const TYPES_BY_NAME: [RegExp, string][] = [
  [word('email'), 'email'],
  [word('url|link'), 'url'],
  [word('date'), 'date'],
  [word('number|count|amount'), 'number'],
  [/description|content|^(?=.{9}).*text/, 'textarea'],
];

const newVariable = (name: string): RecipeVariable => ({
  id: newVariableId(),
  name,
  label: name.charAt(0).toUpperCase() + name.slice(1).replaceAll('_', ' '),
  type: TYPES_BY_NAME.find(([pattern]) => pattern.test(name))?.[1] ?? 'text',
  required: true,
});

/** In some scripts, zero-width joiners belong to a word. */
const PLACEHOLDER = /\{\{([\p{L}\p{M}\p{N}_\u200c\u200d]+)\}\}/u;

/** Every second piece is a placeholder's name. */
export const splitAtPlaceholders = (prompt: string) => prompt.split(PLACEHOLDER);

export const extractVariables = (prompt: string) => [
  ...new Set(splitAtPlaceholders(prompt).filter((_piece, position) => position % 2 === 1)),
];

/** Rates a prompt from 2 to 5. */
function scoreOf(prompt: string, hasVariables: boolean) {
  let score = prompt.length < 50 ? 2 : prompt.length > 200 ? 3.5 : 3;
  if (/[Pp]lease/.test(prompt)) score += 0.25;
  if (hasVariables) score += 0.5;
  if (/specific|detailed|format|structure|output|example/i.test(prompt)) score += 0.5;
  return Math.round(score);
}

/** Used if the service's analysis fails, and for some fields that it lacks. */
export function analyzePromptLocally(
  prompt: string,
  existingVariables: RecipeVariable[] = [],
): PromptAnalysis {
  const names = extractVariables(prompt);
  const opening = prompt.trim().split(/\s+/, 5).join(' ');

  return {
    qualityScore: scoreOf(prompt, names.length > 0),
    qualityTips: [],
    variables: names.map(
      (name) => existingVariables.find((variable) => variable.name === name) ?? newVariable(name),
    ),
    metadata: {
      // Keeps 30 characters, and adds the dots if there were more.
      name: shorten(opening, 30, '...', 30),
      description: '',
      category: 'Other',
      icon: 'sparkles',
      color: 'green',
      tags: [],
      mode: 'standard',
      outputType: 'chat',
    },
    toolSuggestions: [
      { tool: 'webSearch', recommended: false, reason: '' },
      { tool: 'reasoning', recommended: false, reason: '' },
    ],
    requiredToolkits: [],
    modelRecommendation: {
      suggested_mode: 'standard',
      suggested_ai_mode: 'fast',
      suggested_model_id: null,
      suggested_agent_model_id: null,
      suggested_output_type: 'chat',
      reasoning_recommended: false,
      web_search_recommended: false,
      reason: '',
      confidence: 0.4,
    },
  };
}
