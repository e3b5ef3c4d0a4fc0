import { useEffect, useRef, useState } from 'react';
import { showChat } from '@/chat/screen/data/showChat';
import { currentCopy } from '@/i18n/copy';
import { showAlert } from '@/services/alerts';
import { haptics } from '@/services/device/system/haptics';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { wait } from '@/services/timing';
import { type FilledRecipe, NoPromptError, prepareRun } from '../data/prepareRun';
import { isSpokenRecipe, type RecipeRecord } from '../data/recipeRecord';
import { fetchRecipe } from '../data/recipes';
import { getRecipeDetailCopy } from '../recipeDetail.copy';
import { forgetOnceSent, pendingRecipe } from '../stores/pendingRecipe';

/** Lets the question about contexts leave the screen first. */
const SETTLE_MS = 150;

/** Its author may have changed it while it was being filled in. Then the new variables are shown first. */
async function hasOtherVariables({ id, variables }: RecipeRecord) {
  const queryKey = queryKeys.recipes.detail(id);
  const latest = await queryClient.fetchQuery({ queryKey, queryFn: () => fetchRecipe(id), staleTime: 0 });
  return JSON.stringify(latest.variables) !== JSON.stringify(variables);
}

/** The service may make a call of a run whose recipe hasn't told of one. */
function askToTalk({ title }: RecipeRecord) {
  const { text } = currentCopy(getRecipeDetailCopy);
  return new Promise<boolean>((answer) =>
    showAlert(
      title,
      text('description.voice'),
      [
        { text: text('action.cancel'), style: 'cancel', onPress: () => answer(false) },
        { text: text('run.voice'), onPress: () => answer(true) },
      ],
      { onDismiss: () => answer(false) },
    ),
  );
}

/** False after a failure. Once `signal` says that the screen has gone, nothing is handed over and nothing is said. */
async function runInChat(filled: FilledRecipe, onSent: () => void, signal: AbortSignal) {
  try {
    if (await hasOtherVariables(filled.recipe)) {
      const { text } = currentCopy(getRecipeDetailCopy);
      if (!signal.aborted) showAlert(text('alert.changedTitle'), text('alert.changedDescription'));
      return false;
    }
    const prepared = await prepareRun(filled, signal);
    const isSurprise = prepared.launchMode === 'live_voice' && !isSpokenRecipe(filled.recipe);
    if (isSurprise && !signal.aborted && !(await askToTalk(filled.recipe))) return false;
    await wait(SETTLE_MS);
    if (signal.aborted) return true;
    function handOver() {
      forgetOnceSent(filled.recipe.id, onSent);
      pendingRecipe.set(prepared);
    }
    showChat({}, { onArrival: handOver });
    return true;
  } catch (error) {
    if (signal.aborted) return false;
    console.error('[Recipe] Could not prepare recipe:', error);
    const { text } = currentCopy(getRecipeDetailCopy);
    showAlert(
      text('alert.couldNotUse'),
      text(error instanceof NoPromptError ? 'alert.noPrompt' : 'alert.tryAgain'),
    );
    return false;
  }
}

/** One run however often it is pressed. After a success it stays busy until the screen has gone. */
export function useRunRecipe() {
  const [isBusy, setBusy] = useState(false);
  const current = useRef<AbortController | null>(null);
  useEffect(() => () => current.current?.abort(), []);

  async function run(filled: FilledRecipe, onSent: () => void) {
    if (current.current) return;
    current.current = new AbortController();
    setBusy(true);
    haptics.mediumImpact();
    if (await runInChat(filled, onSent, current.current.signal)) return;
    current.current = null;
    setBusy(false);
  }
  return { isBusy, run };
}
