import type { PendingAttachment } from '@/chat/composer/data/pendingAttachment';
import { armPreset } from '@/chat/composer/stores/armedPreset';
import { armSkill } from '@/chat/composer/stores/armedSkills';
import type { OutgoingMessage, WaitingRecipe } from '@/chat/messages/stores/outbox';
import { isRecipeFile } from '@/recipes/stores/pendingRecipe';
import { patch } from '@/services/watchStores';
import type { ChatSession } from './chatSession';

/** What goes with the next message, beside the text of the draft. */
export type Composer = {
  attachments: PendingAttachment[];
  /** Waits above the composer; what the user types is added to its prompt. */
  recipe: WaitingRecipe | null;
  /** While the files of a send are being uploaded. */
  uploadProgress: { completed: number; total: number } | null;
  /** A link's settings are still being applied: nothing is sent meanwhile. */
  isEntryPending: boolean;
};

export const EMPTY_COMPOSER: Composer = {
  attachments: [],
  recipe: null,
  uploadProgress: null,
  isEntryPending: false,
};

export const changeComposer = (chat: ChatSession, changes: Partial<Composer>) =>
  patch(chat.composer, changes);

export const setAttachments = (chat: ChatSession, attachments: PendingAttachment[]) =>
  changeComposer(chat, { attachments });

/** Those that are there already stay as they are. */
export function addAttachments(chat: ChatSession, added: PendingAttachment[]) {
  const { attachments } = chat.composer.snapshot();
  const news = added.filter(({ id }) => !attachments.some((other) => other.id === id));
  if (news.length > 0) setAttachments(chat, [...attachments, ...news]);
}

export function removeAttachments(chat: ChatSession, removed: { id: string }[]) {
  const { attachments } = chat.composer.snapshot();
  setAttachments(
    chat,
    attachments.filter(({ id }) => !removed.some((other) => other.id === id)),
  );
}

/** Without those of a recipe that still waits to be sent. */
export function filesOfUser(chat: ChatSession) {
  const { attachments, recipe } = chat.composer.snapshot();
  return recipe ? attachments.filter((file) => !isRecipeFile(file)) : attachments;
}

type Contents = Pick<OutgoingMessage, 'attachments' | 'preset' | 'skills'> & Partial<OutgoingMessage>;

/** Gives back what went with the text of a message that never left. */
export function refillComposer(chat: ChatSession, { attachments, recipe, preset, skills }: Contents) {
  const now = chat.composer.snapshot();
  const others = now.attachments.filter(({ id }) => !attachments.some((one) => one.id === id));
  changeComposer(chat, { attachments: [...attachments, ...others], recipe: recipe ?? now.recipe });
  if (preset) armPreset(preset);
  skills.forEach(armSkill);
}
