import { currentCopy } from '@/i18n/copy';
import { createStore } from '@/services/createStore';
import type { FilledRecipe } from '../data/prepareRun';
import type { RecipeRecord } from '../data/recipeRecord';
import {
  listFilledVariables,
  type Project,
  type RecipeFileAttachment,
  type RecipeInput,
  resolveRecipeVariableRuntime,
  summarizeAttachmentNames,
} from '../data/recipeRuntime';
import { getRecipeDetailCopy } from '../recipeDetail.copy';

export type RecipeForm = ReturnType<typeof createRecipeForm>;

const more = (count: number) => currentCopy(getRecipeDetailCopy).text('preview.more', { count });

/** What the user enters. It outlasts a recipe that can't be read for a while, but not the screen. */
export function createRecipeForm() {
  const input = createStore<Required<RecipeInput>>({ values: {}, fileAttachments: {} });

  const setValue = (key: string, value: string) =>
    input.set((now) => ({ ...now, values: { ...now.values, [key]: value } }));

  function setFiles(key: string, files: RecipeFileAttachment[]) {
    const { [key]: _before, ...others } = input.snapshot().fileAttachments;
    const fileAttachments = files.length > 0 ? { ...others, [key]: files } : others;
    input.set((now) => ({ ...now, fileAttachments }));
    setValue(key, summarizeAttachmentNames(files, more));
  }

  /** Resolves the whole prompt, so it is for the moment in which that is needed. */
  function fill(recipe: RecipeRecord, projects?: Project[]): FilledRecipe {
    const { prompt_template: template, variables } = recipe;
    const entered = input.snapshot();
    const resolved = resolveRecipeVariableRuntime({ template, variables, projects, ...entered });
    return {
      recipe,
      finalPrompt: resolved.resolvedPrompt,
      filledVariables: listFilledVariables(variables, entered, template ? resolved.displayValues : {}, more),
      attachments: Object.values(entered.fileAttachments).flat(),
    };
  }

  return { input, setValue, setFiles, fill };
}
