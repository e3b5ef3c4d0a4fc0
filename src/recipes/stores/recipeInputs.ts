import { isSame } from '@/services/mergeChange';
import { unsentForm } from '@/services/unsent';

export type RecipeValues = Record<string, string>;

/** What the user has written for a recipe's variables, until it has been sent. */
export const recipeInputs = (recipeId: string) => unsentForm<{ values: RecipeValues }>(recipeId, 'inputs');

/** What has been written there since then stays. */
export async function forgetSentInputs(recipeId: string, sent: RecipeValues) {
  const inputs = recipeInputs(recipeId);
  await inputs.whenRestored();
  if (isSame(inputs.store.snapshot().changes.values, sent)) inputs.discard();
}
