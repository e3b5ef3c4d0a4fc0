import { currentCopy } from '@/i18n/copy';
import type { ReadOnlyStore } from '@/services/createStore';
import { unsentForm } from '@/services/unsent';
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

export type RecipeForm = ReturnType<typeof recipeFormOf>;

type Entered = Required<RecipeInput>;
const NOTHING: Entered = { values: {}, fileAttachments: {} };

const more = (count: number) => currentCopy(getRecipeDetailCopy).text('preview.more', { count });

/** What the user enters. It waits under its recipe until a run has taken it. */
export function recipeFormOf(recipeId: string) {
  const { store, change, discard } = unsentForm<Entered>(recipeId, 'inputs');
  const input: ReadOnlyStore<Entered> = {
    ...store,
    snapshot: () => ({ ...NOTHING, ...store.snapshot().changes }),
  };

  function setValue(key: string, value: string) {
    const { [key]: _before, ...others } = input.snapshot().values;
    change({ values: value ? { ...others, [key]: value } : others }, NOTHING);
  }

  function setFiles(key: string, files: RecipeFileAttachment[]) {
    const { [key]: _before, ...others } = input.snapshot().fileAttachments;
    const fileAttachments = files.length > 0 ? { ...others, [key]: files } : others;
    change({ fileAttachments }, NOTHING);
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

  return { input, setValue, setFiles, fill, discard };
}
