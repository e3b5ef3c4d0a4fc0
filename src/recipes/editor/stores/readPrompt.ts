import { getModelsFromInit } from '@/models/data/modelsFromInit';
import { analyzePromptLocally } from '@/recipes/editor/data/prompts/localAnalysis';
import { analyzePrompt } from '@/recipes/editor/data/prompts/promptAnalysis';
import { haptics } from '@/services/device/system/haptics';
import type { Editing } from './editing';
import { withAnalysis, withDetection, withNewAdvice } from './editorState';

/**
 * Analyses the prompt on the device if the service fails. The device can't recognise the apps that the recipe needs
 * (`requiredToolkits`) and how it should run, so these stay.
 */
function analyzeOrFallBack({ now }: Editing) {
  const { prompt, variables, requiredToolkits } = now().fields;
  return analyzePrompt(prompt, variables).catch(() => {
    const analysis = analyzePromptLocally(prompt, variables);
    const modelRecommendation = now().appliedRecommendation ?? analysis.modelRecommendation;
    return { ...analysis, requiredToolkits, modelRecommendation };
  });
}

/** Analyses a recipe's prompt, and opens the second step of its editor. */
export async function leavePromptStep(editing: Editing) {
  const { recipe, state, now, update } = editing;
  // Both functions below set `analyzedPrompt`. If the author changes the prompt meanwhile, it is analysed again.
  while (now().fields.prompt !== now().analyzedPrompt) {
    const { prompt } = now().fields;
    const analysis = await analyzeOrFallBack(editing);
    state.set((current) =>
      recipe
        ? withNewAdvice(current, prompt, analysis, recipe)
        : withAnalysis(current, prompt, analysis, getModelsFromInit()?.models ?? []),
    );
    haptics.success();
  }
  update({ currentStep: 2 });
}

/** The author may edit the variables meanwhile, so the result is applied to the current ones. */
export async function detectVariables(editing: Editing, merge: boolean) {
  const analysis = await analyzeOrFallBack(editing);
  const rules = { merge, keepExistingType: Boolean(editing.recipe) };
  editing.state.set((current) => withDetection(current, analysis, rules));
  haptics.success();
}
