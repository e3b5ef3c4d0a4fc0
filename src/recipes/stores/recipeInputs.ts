import { isSame } from '@/services/mergeChange';
import { unsentForm } from '@/services/unsent';

export type RecipeValues = Record<string, string>;

/** What the user has entered for a recipe's variables and not sent yet. */
export const recipeInputs = (recipeId: string) => unsentForm<{ values: RecipeValues }>(recipeId, 'inputs');

/** Discards entries that were sent. If they have changed since, they stay. */
export async function discardSentInputs(recipeId: string, sent: RecipeValues) {
  const inputs = recipeInputs(recipeId);
  await inputs.whenRestored();
  if (isSame(inputs.store.snapshot().changes.values, sent)) inputs.discard();
}
