/*
 * Sends a prompt and its known variables to the service and turns the untyped reply into a
 * complete `PromptAnalysis`. Every field passes through a reader that checks its type. Gaps are
 * filled from a local analysis of the same prompt, or with an empty value where the local one
 * isn't consulted. A failed call is logged and passed on to the caller.
 */
import type { RecipeVariable } from '@/recipes/data/recipeRecord';
import { callApi } from '@/services/callApi';
import { asFlag, asNumber, asOneOf, asRecord, asRecords, asText, asTexts } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { analyzePromptLocally, newVariableId, type PromptAnalysis } from './localAnalysis';

const MODES = ['standard', 'agent'] as const;
const TOOLS = ['webSearch', 'reasoning'] as const;

/**
 * The spread comes first, so the checked `id`, `name` and `type` win while other fields pass
 * through unchecked. The index counts from zero: a second variable without a name becomes
 * `variable_1`.
 */
function readVariable(sent: unknown, index: number): RecipeVariable {
  const variable = asRecord(sent);
  return {
    ...variable,
    id: asText(variable.id) ?? newVariableId(index),
    name: asText(variable.name) ?? `variable_${index}`,
    type: asText(variable.type) ?? 'text',
  };
}

/** Some names come in either spelling. What the service leaves out is as the local analysis has it. */
function readAnalysis(sent: Record<string, unknown>, local: PromptAnalysis): PromptAnalysis {
  const metadata = asRecord(sent.metadata);
  // If both spellings are present, the first one counts.
  const model = asRecord(sent.modelRecommendation ?? sent.model_recommendation);
  const { metadata: plain, modelRecommendation: plainModel } = local;

  // An empty `variables` array from the service stands, and only something that isn't an array
  // brings in the local variables. Tips, tags and toolkits are never taken from the local
  // analysis.
  return {
    qualityScore: asNumber(sent.qualityScore) ?? local.qualityScore,
    qualityTips: asTexts(sent.qualityTips),
    variables: Array.isArray(sent.variables) ? sent.variables.map(readVariable) : local.variables,
    metadata: {
      name: asText(metadata.name) ?? plain.name,
      description: asText(metadata.description) ?? '',
      category: asText(metadata.category) ?? plain.category,
      icon: asText(metadata.icon) ?? plain.icon,
      color: asText(metadata.color) ?? plain.color,
      tags: asTexts(metadata.tags),
      mode: asOneOf(MODES, metadata.mode) ?? plain.mode,
      outputType: asText(metadata.outputType ?? metadata.output_type) ?? plain.outputType,
    },
    toolSuggestions: asRecords(sent.toolSuggestions, (suggestion) => {
      const tool = asOneOf(TOOLS, suggestion.tool);
      const reason = asText(suggestion.reason) ?? '';
      // A suggestion for a tool outside `TOOLS` becomes an empty list, which `flat` then removes.
      // A known one is a list of one.
      return tool ? [{ tool, recommended: asFlag(suggestion.recommended), reason }] : [];
    }).flat(),
    requiredToolkits: asTexts(sent.requiredToolkits),
    modelRecommendation: {
      suggested_mode: asOneOf(MODES, model.suggested_mode) ?? plainModel.suggested_mode,
      suggested_ai_mode: asText(model.suggested_ai_mode) ?? plainModel.suggested_ai_mode,
      suggested_model_id: asText(model.suggested_model_id),
      suggested_agent_model_id: asText(model.suggested_agent_model_id),
      suggested_output_type: asText(model.suggested_output_type) ?? plainModel.suggested_output_type,
      reasoning_recommended: asFlag(model.reasoning_recommended),
      web_search_recommended: asFlag(model.web_search_recommended),
      reason: asText(model.reason) ?? '',
      confidence: asNumber(model.confidence) ?? plainModel.confidence,
    },
  };
}

/** Has the service judge a recipe's prompt. When it fails, `analyzePromptLocally` takes the same. */
export async function analyzePrompt(prompt: string, existingVariables: RecipeVariable[] = []) {
  try {
    const sent = await callApi(apiPath`recipes/analyze`, { body: { prompt, existingVariables } });
    // The local analysis runs only once a reply has come. As it is inside the `try`, an error in
    // it is also logged and rethrown.
    return readAnalysis(sent, analyzePromptLocally(prompt, existingVariables));
  } catch (error) {
    console.warn('[Recipe API] Analysis failed:', error);
    throw error;
  }
}
