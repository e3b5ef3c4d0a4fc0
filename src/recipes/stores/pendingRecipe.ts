import type { PendingAttachment } from '@/attachments/data/pendingAttachment';
import type { SelectedProject } from '@/chat/data/chatScope';
import { createStore } from '@/services/createStore';
import { onUserChange } from '@/services/session/userChange';
import type { RecipeMessageMetadata } from '../data/recipeMessageMetadata';
import { discardSentInputs, type RecipeValues } from './recipeInputs';

/** The settings for the turn that runs a recipe. */
export type RecipeSettings = {
  /** The model's `id` or `openrouter_id`. */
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
  /** Tells the user why a recipe for live voice runs in the chat. */
  launchModeNotice?: string | null;
  values?: RecipeValues;
};

/** The recipe that the chat screen puts into its composer when it is shown next, or with which it starts a call. */
export const pendingRecipe = createStore<PendingRecipe | null>(null);

/** By the recipe's id. */
const inputDiscarders = new Map<string, () => void>();

/**
 * Entries are only discarded once the message is sent or the call has begun, because the run may be dismissed or
 * interrupted.
 */
export const discardOnceSent = (recipeId: string, discardInputs: () => void) =>
  inputDiscarders.set(recipeId, discardInputs);

export function noteSentRecipe(recipeId: string, values?: RecipeValues) {
  const discardInputs = inputDiscarders.get(recipeId);
  inputDiscarders.delete(recipeId);
  // After a restart of the app, there is no function for a run that was prepared before.
  if (!discardInputs && values) void discardSentInputs(recipeId, values);
  discardInputs?.();
}

onUserChange(() => {
  pendingRecipe.set(null);
  inputDiscarders.clear();
});
