import { use, useEffect, useRef, useState } from 'react';
import { showChat } from '@/chat/screen/data/showChat';
import { currentCopy } from '@/i18n/copy';
import { showAlert } from '@/services/alerts';
import { haptics } from '@/services/device/system/haptics';
import { isSame } from '@/services/mergeChange';
import { isNotFound, queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { signedInUserId } from '@/services/session/userChange';
import { showChange } from '@/services/showChange';
import { wait } from '@/services/timing';
import { visibleText } from '@/services/visibleText';
import { useIsStillActive } from '@/ui/hooks/useIsStillActive';
import { IsScreenOnTop } from '@/ui/overlay/layers';
import { type FilledRecipe, NoPromptError, prepareRun } from '../data/prepareRun';
import { isVoiceRecipe, type RecipeRecord } from '../data/recipeRecord';
import { fetchRecipe } from '../data/recipes';
import { getRecipeDetailCopy } from '../recipeDetail.copy';
import { discardOnceSent, pendingRecipe } from '../stores/pendingRecipe';

/** Time for the last alert to close before the chat opens. */
const ALERT_CLOSING_MS = 150;

const runSettingsOf = (recipe: RecipeRecord) => [
  recipe.variables,
  recipe.prompt_template,
  recipe.mode,
  recipe.baked_context_ids,
  recipe.required_toolkits,
];

/** Fetches the recipe again, also for its screen, and returns whether its author has changed how it runs. */
async function hasChanged(recipe: RecipeRecord) {
  const { id } = recipe;
  const queryKey = queryKeys.recipes.detail(id);
  const latest = await queryClient.fetchQuery({ queryKey, queryFn: () => fetchRecipe(id), staleTime: 0 });
  return !isSame(runSettingsOf(latest), runSettingsOf(recipe));
}

/** The service may start a voice call although the recipe doesn't say so. */
function confirmCall({ title }: RecipeRecord) {
  const { text } = currentCopy(getRecipeDetailCopy);
  return new Promise<boolean>((resolve) =>
    showAlert(
      title,
      text('description.voice'),
      [
        { text: text('action.cancel'), style: 'cancel', onPress: () => resolve(false) },
        { text: text('run.voice'), onPress: () => resolve(true) },
      ],
      { onDismiss: () => resolve(false) },
    ),
  );
}

type Run = {
  signal: AbortSignal;
  /** Returns false while another screen covers the recipe, which the user may be working in. */
  isOnTop: () => boolean;
  /** Called once the message is sent. */
  discardEntries: () => void;
  confirmPrompt: (prompt: string) => Promise<boolean>;
  /**
   * Recipes that have changed since the user opened them. The first press on "Run" says so, the next one shows the new
   * prompt.
   */
  changedRecipeIds: Set<string>;
};

/**
 * Prepares the recipe, and passes it to the chat. Returns false if the user can try again. Sends and shows nothing once
 * the screen has closed (`signal`).
 */
async function runInChat(
  filled: FilledRecipe,
  { signal, isOnTop, discardEntries, confirmPrompt, changedRecipeIds }: Run,
) {
  const { recipe } = filled;
  try {
    if (await hasChanged(recipe)) {
      changedRecipeIds.add(recipe.id);
      const { text } = currentCopy(getRecipeDetailCopy);
      if (!signal.aborted) showAlert(text('alert.changedTitle'), text('alert.changedDescription'));
      return false;
    }
    const isByStranger = recipe.user_id !== signedInUserId();
    const prepared = await prepareRun(filled, signal);
    if (signal.aborted) return true;
    // An agent may act in the user's apps, so the user has to read a stranger's prompt first.
    const mustBeRead =
      (isByStranger && prepared.settings.mode === 'agent') || changedRecipeIds.has(recipe.id);
    // Removes hidden characters and long blanks, so the user reads the whole prompt. Other prompts keep their white
    // space, which may belong to code.
    if (mustBeRead && isByStranger) prepared.prompt = visibleText(prepared.prompt);
    if (mustBeRead && !(await confirmPrompt(prepared.prompt))) return false;
    changedRecipeIds.delete(recipe.id);
    const isUnexpectedCall = prepared.launchMode === 'live_voice' && !isVoiceRecipe(recipe);
    if (isUnexpectedCall && !signal.aborted && !(await confirmCall(recipe))) return false;
    await wait(ALERT_CLOSING_MS);
    if (signal.aborted) return true;
    if (!isOnTop()) return false;
    function passToChat() {
      discardOnceSent(recipe.id, discardEntries);
      pendingRecipe.set(prepared);
    }
    showChat({}, { afterOpening: passToChat });
    return true;
  } catch (error) {
    if (isNotFound(error)) {
      // The deleted recipe's screen reports this, and keeps what was entered.
      showChange(recipe.id, null);
      void queryClient.invalidateQueries({ queryKey: queryKeys.recipes.all });
      return false;
    }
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

/** After a success, the button stays busy until the screen has closed. */
export function useRunRecipe() {
  const [isBusy, setBusy] = useState(false);
  const runController = useRef<AbortController | null>(null);
  const changedRecipeIds = useRef(new Set<string>());
  const [promptToConfirm, setPromptToConfirm] = useState<{
    prompt: string;
    answer: (isAgreed: boolean) => void;
  }>();
  const isOnTop = useIsStillActive(use(IsScreenOnTop));
  useEffect(() => () => runController.current?.abort(), []);

  async function run(filled: FilledRecipe, discardEntries: () => void) {
    if (runController.current) return;
    runController.current = new AbortController();
    setBusy(true);
    haptics.mediumImpact();
    const confirmPrompt = (prompt: string) =>
      new Promise<boolean>((resolve) => {
        function answer(isAgreed: boolean) {
          setPromptToConfirm(undefined);
          resolve(isAgreed);
        }
        setPromptToConfirm({ prompt, answer });
      });
    const { signal } = runController.current;
    if (
      await runInChat(filled, {
        signal,
        isOnTop,
        discardEntries,
        confirmPrompt,
        changedRecipeIds: changedRecipeIds.current,
      })
    )
      return;
    runController.current = null;
    setBusy(false);
  }
  return { isBusy, promptToConfirm, run };
}
