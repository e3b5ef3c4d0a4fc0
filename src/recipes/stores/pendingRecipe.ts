import type { PendingAttachment } from '@/attachments/data/pendingAttachment';
import type { SelectedProject } from '@/chat/data/chatScope';
import { createStore } from '@/services/createStore';
import { onUserChange } from '@/services/session/userChange';
import type { RecipeMessageMetadata } from '../data/recipeMessageMetadata';
import { discardSentInputs, type RecipeValues } from './recipeInputs';

/** The settings for the turn that runs a recipe. */
export type RecipeSettings = {
  /** The model's id in the catalogue, or its provider's id. */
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
  /** The recipe's options as the service stores them. Live voice reads them. */
  launchOptions?: Record<string, unknown> | null;
  /** The service's reason for running it in the chat and not in live voice. */
  launchModeNotice?: string | null;
  /** What the user has entered for its variables. */
  values?: RecipeValues;
};

/** A recipe that waits for the chat screen, which takes it when it is shown next. */
export const pendingRecipe = createStore<PendingRecipe | null>(null);

/** By recipe, functions that discard what was entered for its run. */
const entered = new Map<string, () => void>();

/** The entries stay stored until the message is sent, because the run may be dismissed or interrupted. */
export const discardOnceSent = (recipeId: string, forget: () => void) => entered.set(recipeId, forget);

export function noteSentRecipe(recipeId: string, values?: RecipeValues) {
  const forget = entered.get(recipeId);
  entered.delete(recipeId);
  // The app has restarted since the run was prepared, so there is no function for it.
  if (!forget && values) void discardSentInputs(recipeId, values);
  forget?.();
}

onUserChange(() => {
  pendingRecipe.set(null);
  entered.clear();
});
