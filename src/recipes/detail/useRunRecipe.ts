import { useEffect, useRef, useState } from 'react';
import { showChat } from '@/chat/screen/data/showChat';
import { currentCopy } from '@/i18n/copy';
import { showAlert } from '@/services/alerts';
import { haptics } from '@/services/device/system/haptics';
import { isSame } from '@/services/mergeChange';
import { isGone, queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { signedInUserId } from '@/services/session/userChange';
import { showChange } from '@/services/showChange';
import { wait } from '@/services/timing';
import { visibleText } from '@/services/visibleText';
import { type FilledRecipe, NoPromptError, prepareRun } from '../data/prepareRun';
import { isSpokenRecipe, type RecipeRecord } from '../data/recipeRecord';
import { fetchRecipe } from '../data/recipes';
import { getRecipeDetailCopy } from '../recipeDetail.copy';
import { forgetOnceSent, pendingRecipe } from '../stores/pendingRecipe';

/** Lets the question about contexts leave the screen first. */
const SETTLE_MS = 150;

/** What a run is made of: what it asks and is told, how it works, and on what. */
const substanceOf = (recipe: RecipeRecord) => [
  recipe.variables,
  recipe.prompt_template,
  recipe.mode,
  recipe.baked_context_ids,
  recipe.required_toolkits,
];

/** Its author may have changed it while it was being filled in. Then it is shown anew first. */
async function hasChanged(recipe: RecipeRecord) {
  const { id } = recipe;
  const queryKey = queryKeys.recipes.detail(id);
  const latest = await queryClient.fetchQuery({ queryKey, queryFn: () => fetchRecipe(id), staleTime: 0 });
  return !isSame(substanceOf(latest), substanceOf(recipe));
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

type Run = {
  signal: AbortSignal;
  onSent: () => void;
  /** Shows the prompt, and asks whether it is to be sent. */
  askAbout: (prompt: string) => Promise<boolean>;
  /** The recipes whose new prompt their user has yet to see. */
  unseen: Set<string>;
};

/** False after a failure. Once `signal` says that the screen has gone, nothing is handed over and nothing is said. */
async function runInChat(filled: FilledRecipe, { signal, onSent, askAbout, unseen }: Run) {
  const { recipe } = filled;
  try {
    if (await hasChanged(recipe)) {
      unseen.add(recipe.id);
      const { text } = currentCopy(getRecipeDetailCopy);
      if (!signal.aborted) showAlert(text('alert.changedTitle'), text('alert.changedDescription'));
      return false;
    }
    const isStrangers = recipe.user_id !== signedInUserId();
    const prepared = await prepareRun(filled, signal);
    if (signal.aborted) return true;
    // An agent may act in the user's apps: what a stranger has it do is read before.
    const isToRead = (isStrangers && prepared.settings.mode === 'agent') || unseen.has(recipe.id);
    // Where nobody reads it, it keeps the blanks of what the user has filled in, such as code.
    if (isToRead && isStrangers) prepared.prompt = visibleText(prepared.prompt);
    if (isToRead && !(await askAbout(prepared.prompt))) return false;
    unseen.delete(recipe.id);
    const isSurprise = prepared.launchMode === 'live_voice' && !isSpokenRecipe(recipe);
    if (isSurprise && !signal.aborted && !(await askToTalk(recipe))) return false;
    await wait(SETTLE_MS);
    if (signal.aborted) return true;
    function handOver() {
      forgetOnceSent(recipe.id, onSent);
      pendingRecipe.set(prepared);
    }
    showChat({}, { onArrival: handOver });
    return true;
  } catch (error) {
    if (isGone(error)) {
      // Its screen says so, and keeps what was filled in.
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

/** One run however often it is pressed. After a success it stays busy until the screen has gone. */
export function useRunRecipe() {
  const [isBusy, setBusy] = useState(false);
  const current = useRef<AbortController | null>(null);
  const unseen = useRef(new Set<string>());
  /** The prompt that is to be read before it is sent. */
  const [question, setQuestion] = useState<{ prompt: string; answer: (isAgreed: boolean) => void }>();
  useEffect(() => () => current.current?.abort(), []);

  async function run(filled: FilledRecipe, onSent: () => void) {
    if (current.current) return;
    current.current = new AbortController();
    setBusy(true);
    haptics.mediumImpact();
    const askAbout = (prompt: string) =>
      new Promise<boolean>((resolve) => {
        function answer(isAgreed: boolean) {
          setQuestion(undefined);
          resolve(isAgreed);
        }
        setQuestion({ prompt, answer });
      });
    const { signal } = current.current;
    if (await runInChat(filled, { signal, onSent, askAbout, unseen: unseen.current })) return;
    current.current = null;
    setBusy(false);
  }
  return { isBusy, question, run };
}
