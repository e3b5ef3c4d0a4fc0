/*
 * Keeps the entered texts and the attached files in one React state and turns them into a filled
 * recipe. Both parts share the variables' keys: attaching files also writes a summary of their
 * names as that variable's value, so the prompt can be resolved from values alone or together with
 * the files.
 */
import { useState } from 'react';
import { useProjects } from '@/contexts/data/projects';
import { useCopy } from '@/i18n/useCopy';
import type { FilledRecipe } from '../data/prepareRun';
import type { RecipeRecord } from '../data/recipeRecord';
import {
  listFilledVariables,
  type RecipeFileAttachment,
  type RecipeInput,
  resolveRecipeVariableRuntime,
  summarizeAttachmentNames,
} from '../data/recipeRuntime';
import { getRecipeDetailCopy } from '../recipeDetail.copy';

export type RecipeForm = ReturnType<typeof useRecipeForm>;

/** What the user enters. It outlasts a recipe that can't be read for a while, but not the screen. */
export function useRecipeForm() {
  const { text } = useCopy(getRecipeDetailCopy);
  const projects = useProjects().data;
  const [input, setInput] = useState<Required<RecipeInput>>({ values: {}, fileAttachments: {} });
  const more = (count: number) => text('preview.more', { count });

  // Updates from the latest state, not from the rendered `input`, because `setFiles` queues a
  // second update right after this one.
  const setValue = (key: string, value: string) =>
    setInput((now) => ({ ...now, values: { ...now.values, [key]: value } }));

  function setFiles(key: string, files: RecipeFileAttachment[]) {
    setValue(key, summarizeAttachmentNames(files, more));
    setInput((now) => {
      const fileAttachments = { ...now.fileAttachments, [key]: files };
      // An empty list loses its key, so `fileAttachments` has only variables with files.
      if (files.length === 0) delete fileAttachments[key];
      return { ...now, fileAttachments };
    });
  }

  function fill(recipe: RecipeRecord): FilledRecipe {
    const { prompt_template: template, variables } = recipe;
    // `input` supplies both `values` and `fileAttachments`.
    const resolved = resolveRecipeVariableRuntime({ template, variables, projects, ...input });
    return {
      recipe,
      finalPrompt: resolved.resolvedPrompt,
      filledVariables: listFilledVariables(variables, input, template ? resolved.displayValues : {}, more),
      attachments: Object.values(input.fileAttachments).flat(),
    };
  }

  return { input, setValue, setFiles, fill };
}
