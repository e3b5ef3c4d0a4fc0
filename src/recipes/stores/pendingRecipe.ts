import type { PendingAttachment } from '@/attachments/data/pendingAttachment';
import type { SelectedProject } from '@/chat/data/chatScope';
import { createStore } from '@/services/createStore';
import { onUserChange } from '@/services/session/userChange';
import type { RecipeMessageMetadata } from '../data/recipeMessageMetadata';
import { forgetSentInputs, type RecipeValues } from './recipeInputs';

/** What a recipe wants of the turn that runs it. */
export type RecipeSettings = {
  /** The catalogue's id of a model, or its provider's. */
  modelId?: string;
  mode?: 'agent' | 'standard';
  searchMode?: 'auto' | 'quick' | 'research';
  reasoningEnabled?: boolean;
  reasoningEffort?: 'low' | 'medium' | 'high';
};

/** A recipe that is filled in and ready to run. */
export type PendingRecipe = {
  metadata: RecipeMessageMetadata;
  prompt: string;
  settings: RecipeSettings;
  attachments?: PendingAttachment[];
  selectedProjects?: SelectedProject[];
  launchMode?: 'chat' | 'live_voice';
  /** The recipe's options as the service keeps them; live voice reads them. */
  launchOptions?: Record<string, unknown> | null;
  /** The service's reason why it runs in the chat and not in live voice. */
  launchModeNotice?: string | null;
  /** What was written for its variables. */
  values?: RecipeValues;
};

/** Waits here for the chat screen, which takes it when it is shown next. */
export const pendingRecipe = createStore<PendingRecipe | null>(null);

/** By recipe: how to forget what was entered for its run. */
const entered = new Map<string, () => void>();

/** Until its message has left, what was entered stays under the recipe too: the run may be dismissed or cut off. */
export const forgetOnceSent = (recipeId: string, forget: () => void) => entered.set(recipeId, forget);

export function noteSentRecipe(recipeId: string, values?: RecipeValues) {
  const forget = entered.get(recipeId);
  entered.delete(recipeId);
  // It has waited since before the app's start.
  if (!forget && values) void forgetSentInputs(recipeId, values);
  forget?.();
}

onUserChange(() => {
  pendingRecipe.set(null);
  entered.clear();
});
