import { currentCopy } from '@/i18n/copy';
import type { ReadOnlyStore } from '@/services/createStore';
import { unsentForm } from '@/services/unsent';
import type { FilledRecipe } from '../data/prepareRun';
import { parseRecipeLocationValue } from '../data/recipeLocation';
import type { RecipeRecord } from '../data/recipeRecord';
import {
  listFilledVariables,
  type Project,
  type RecipeFileAttachment,
  resolveRecipeVariableRuntime,
  summarizeAttachmentNames,
} from '../data/recipeRuntime';
import { getRecipeDetailCopy } from '../recipeDetail.copy';
import { type RecipeValues, recipeInputs } from '../stores/recipeInputs';

export type RecipeForm = ReturnType<typeof recipeFormOf>;

type Files = Record<string, RecipeFileAttachment[]>;

const moreFilesText = (count: number) => currentCopy(getRecipeDetailCopy).text('preview.more', { count });

/** What the user has entered for a recipe. Stored until it is sent, except for files, which a restart loses. */
export function recipeFormOf(recipeId: string) {
  const valuesForm = recipeInputs(recipeId);
  const filesForm = unsentForm<{ files: Files }>(recipeId, 'files', {
    memoryOnly: ['files'],
    countsOnlyWhileShown: true,
  });
  const readValues = (): RecipeValues => valuesForm.store.snapshot().changes.values ?? {};
  const readFiles = () => filesForm.store.snapshot().changes.files ?? {};

  // All unsent forms share one store, so this also reports changes of the files.
  const entries: ReadOnlyStore<{ values: RecipeValues; fileAttachments: Files }> = {
    subscribe: valuesForm.store.subscribe,
    snapshot() {
      const fileAttachments = readFiles();
      // The value of a variable with files consists of their names.
      const fileNames = Object.entries(fileAttachments).map(([key, files]) => [
        key,
        summarizeAttachmentNames(files, moreFilesText),
      ]);
      return { values: { ...readValues(), ...Object.fromEntries(fileNames) }, fileAttachments };
    },
  };

  const enteredText: ReadOnlyStore<string> = {
    subscribe: valuesForm.store.subscribe,
    snapshot: () =>
      Object.values(readValues())
        .map((value) => parseRecipeLocationValue(value)?.label ?? value)
        .filter(Boolean)
        .join('\n\n'),
  };

  /** Undefined removes the entry. Without any entries, the form counts as unchanged. */
  function setValue(key: string, value: string | undefined) {
    const { [key]: _before, ...others } = readValues();
    valuesForm.change({ values: value === undefined ? others : { ...others, [key]: value } }, { values: {} });
  }

  /** The message has the files in the order in which the user has filled the variables. */
  function changeFiles(key: string, change: (files: RecipeFileAttachment[]) => RecipeFileAttachment[]) {
    const { [key]: before = [], ...others } = readFiles();
    const files = change(before);
    filesForm.change({ files: files.length > 0 ? { ...readFiles(), [key]: files } : others }, { files: {} });
  }

  /** Returns a function that discards the current entries, but not later ones. */
  function prepareDiscard() {
    const forms = [valuesForm, filesForm].map((form) => ({ form, entry: form.store.snapshot() }));
    return () => {
      for (const { form, entry } of forms) if (form.store.snapshot() === entry) form.discard();
    };
  }

  /** Fills in the whole prompt, so call this only when needed. */
  function fill(recipe: RecipeRecord, projects?: Project[]): FilledRecipe {
    const { prompt_template: template, variables } = recipe;
    const entered = { ...entries.snapshot(), projects };
    const resolved = resolveRecipeVariableRuntime({ template, variables, ...entered });
    return {
      recipe,
      finalPrompt: resolved.resolvedPrompt,
      filledVariables: listFilledVariables(
        variables,
        entered,
        template ? resolved.displayValues : {},
        moreFilesText,
      ),
      attachments: Object.values(entered.fileAttachments).flat(),
      values: readValues(),
    };
  }

  // `show` reports that the form is on screen. Only then do chosen files count as unsent work.
  return { entries, enteredText, show: filesForm.show, setValue, changeFiles, fill, prepareDiscard };
}
