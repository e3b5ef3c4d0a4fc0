import { getModelsFromInit } from '@/models/data/modelsFromInit';
import { analyzePromptLocally } from '@/recipes/editor/data/prompts/localAnalysis';
import { analyzePrompt } from '@/recipes/editor/data/prompts/promptAnalysis';
import { haptics } from '@/services/device/system/haptics';
import type { Editing } from './editing';
import { withAnalysis, withDetection, withNewAdvice } from './editorState';

/** Never fails: without the service the prompt is read here, where no app can be recognised. */
function readPrompt({ now }: Editing) {
  const { prompt, variables, requiredToolkits } = now().fields;
  return analyzePrompt(prompt, variables).catch(() => ({
    ...analyzePromptLocally(prompt, variables),
    requiredToolkits,
  }));
}

/** Leaves the first step, with what its prompt says about the others. */
export async function leavePromptStep(editing: Editing) {
  const { recipe, state, now, update } = editing;
  // The author may go on writing meanwhile.
  while (now().fields.prompt !== now().analyzedPrompt) {
    const { prompt } = now().fields;
    const analysis = await readPrompt(editing);
    state.set((current) =>
      recipe
        ? withNewAdvice(current, prompt, analysis, recipe)
        : withAnalysis(current, prompt, analysis, getModelsFromInit()?.models ?? []),
    );
    haptics.success();
  }
  update({ currentStep: 2 });
}

/** The result meets the variables as they are when it arrives. */
export async function detectVariables(editing: Editing, merge: boolean) {
  const analysis = await readPrompt(editing);
  const rules = { merge, keepExistingType: Boolean(editing.recipe) };
  editing.state.set((current) => withDetection(current, analysis, rules));
  haptics.success();
}
