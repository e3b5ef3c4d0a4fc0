/*
 * Sends a prompt to the service for analysis and turns the loosely typed response into a complete
 * `PromptAnalysis`. The local analysis of the same prompt supplies the variables, the score and
 * most of the metadata where the response has none. A failed request is logged and rethrown, so
 * the caller decides what replaces it.
 */
import { type RecipeVariable, readVariables } from '@/recipes/data/recipeRecord';
import { callApi } from '@/services/callApi';
import { asFlag, asNumber, asOneOf, asRecord, asRecords, asText, asTexts } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { analyzePromptLocally, newVariableId, OUTPUT_TYPES, type PromptAnalysis } from './localAnalysis';

const DEADLINE_MS = 30_000;
const MODES = ['standard', 'agent'] as const;
const TOOLS = ['webSearch', 'reasoning'] as const;

/**
 * Keeps an explicit false apart from a missing flag. `buildModelRecommendation` accepts false as
 * an answer, but replaces null with what the tool suggestions say.
 */
const readOptionalFlag = (sent: unknown) => asOneOf([true, false], sent);

/**
 * Empty ids and names count as missing too. The index keeps names apart, such as `variable_0` and
 * `variable_1`, and also goes into the new ids, which may be made within the same millisecond.
 */
const withIdAndName = (variable: RecipeVariable, index: number): RecipeVariable => ({
  ...variable,
  id: variable.id || newVariableId(index),
  name: variable.name || `variable_${index}`,
});

/** Accepts some fields in camel case and in snake case. Some missing ones are taken from the local analysis. */
function readAnalysis(response: Record<string, unknown>, local: PromptAnalysis): PromptAnalysis {
  const metadata = asRecord(response.metadata);
  const model = asRecord(response.modelRecommendation ?? response.model_recommendation);
  const defaults = local.metadata;

  // An empty `variables` array is an answer and stays empty; only a response without an array gets
  // the local variables. Gaps in `modelRecommendation` and `outputType` aren't filled from the
  // local analysis, because its fixed values, such as "chat" and "fast", would keep
  // `buildModelRecommendation` from deriving better ones.
  return {
    qualityScore: asNumber(response.qualityScore) ?? local.qualityScore,
    qualityTips: asTexts(response.qualityTips),
    variables: Array.isArray(response.variables)
      ? readVariables(response.variables).map(withIdAndName)
      : local.variables,
    metadata: {
      name: asText(metadata.name) ?? defaults.name,
      description: asText(metadata.description) ?? '',
      category: asText(metadata.category) ?? defaults.category,
      icon: asText(metadata.icon) ?? defaults.icon,
      color: asText(metadata.color) ?? defaults.color,
      tags: asTexts(metadata.tags),
      mode: asOneOf(MODES, metadata.mode) ?? defaults.mode,
      outputType: asOneOf(OUTPUT_TYPES, metadata.outputType ?? metadata.output_type),
    },
    toolSuggestions: asRecords(response.toolSuggestions, (suggestion) => {
      const tool = asOneOf(TOOLS, suggestion.tool);
      const reason = asText(suggestion.reason) ?? '';
      // An unknown tool becomes an empty list, which `flat` then removes.
      return tool ? [{ tool, recommended: asFlag(suggestion.recommended), reason }] : [];
    }).flat(),
    requiredToolkits: asTexts(response.requiredToolkits),
    modelRecommendation: {
      suggested_mode: asOneOf(MODES, model.suggested_mode),
      suggested_ai_mode: asText(model.suggested_ai_mode),
      suggested_model_id: asText(model.suggested_model_id),
      suggested_agent_model_id: asText(model.suggested_agent_model_id),
      suggested_output_type: asOneOf(OUTPUT_TYPES, model.suggested_output_type),
      reasoning_recommended: readOptionalFlag(model.reasoning_recommended),
      web_search_recommended: readOptionalFlag(model.web_search_recommended),
      reason: asText(model.reason),
      confidence: asNumber(model.confidence),
    },
  };
}

/** Callers fall back to `analyzePromptLocally` if this rejects. */
export async function analyzePrompt(prompt: string, existingVariables: RecipeVariable[] = []) {
  try {
    const response = await callApi(apiPath`recipes/analyze`, {
      changesNothing: true,
      body: { prompt, existingVariables },
      deadlineMs: DEADLINE_MS,
    });
    // Passing the existing variables lets those with a matching name keep their id and type if the
    // local ones are used.
    return readAnalysis(response, analyzePromptLocally(prompt, existingVariables));
  } catch (error) {
    console.warn('[Recipe API] Analysis failed:', error);
    throw error;
  }
}
