import type { PendingAttachment } from '@/attachments/data/pendingAttachment';
import type { HarnessPreset } from '@/models/data/harnessPresets';
import { createStore, type Store } from '@/services/createStore';
import { patch } from '@/services/watchStores';
import { type Draft, EMPTY_DRAFT, fillIfEmpty, withAdded } from '../data/draft';
import {
  type ArmedSkill,
  type Belongings,
  type ChosenRecipe,
  type NewChat,
  NO_BELONGINGS,
  onlyRecipe,
  union,
  without,
  withoutBelongings,
  withSkill,
} from '../data/nextMessage';
import { createChatDraftStore } from './chatDraft';

/** What the user is about to send. The draft changes its text and moves whole messages. */
export type NextMessageStore = Store<Draft>;

export function createNextMessage() {
  const next = createStore(EMPTY_DRAFT);
  return { next, draft: createChatDraftStore('', next) };
}

/** Removed files are also left out of a message that is being sent. */
export function setAttachments(next: NextMessageStore, attachments: PendingAttachment[]) {
  const { beingSent } = next.snapshot();
  const removed = without(beingSent.attachments, attachments);
  const changes = removed.length > 0 && {
    beingSent: { ...beingSent, attachments: without(beingSent.attachments, removed) },
  };
  patch(next, { attachments, ...changes });
}

export const addAttachments = (next: NextMessageStore, added: PendingAttachment[]) =>
  setAttachments(next, union(next.snapshot().attachments, added));

export const removeAttachments = (next: NextMessageStore, removed: { id: string }[]) =>
  setAttachments(next, without(next.snapshot().attachments, removed));

/** Files that came with the previous recipe stay. */
export const setRecipe = (next: NextMessageStore, recipe: ChosenRecipe | null) =>
  next.set((now) => fillIfEmpty({ ...now, recipe }));

/**
 * Also adds the recipe's files. Another recipe is replaced, with its files, unless it is just being sent: then it waits,
 * in case that fails.
 */
export const selectRecipe = (
  next: NextMessageStore,
  recipe: ChosenRecipe | null,
  attachments: PendingAttachment[],
) =>
  next.set((now) => {
    const isReplaced = recipe !== null && now.recipe !== now.beingSent.recipe;
    const before = isReplaced ? { ...now, ...withoutBelongings(now, onlyRecipe(now)) } : now;
    return withAdded(before, { ...NO_BELONGINGS, recipe, attachments });
  });

export const removeBelongings = (next: NextMessageStore, removed: Belongings) =>
  next.set((now) => ({ ...now, ...withoutBelongings(now, removed) }));

export const changeNewChat = (next: NextMessageStore, change: (newChat: NewChat) => NewChat) =>
  patch(next, { newChat: change(next.snapshot().newChat) });

export const armPreset = (next: NextMessageStore, preset: HarnessPreset | null) => patch(next, { preset });

export const armSkill = (next: NextMessageStore, skill: ArmedSkill) =>
  patch(next, { skills: withSkill(next.snapshot().skills, skill) });

export const disarmSkill = (next: NextMessageStore, id: string) =>
  patch(next, { skills: without(next.snapshot().skills, [{ id }]) });

export function toggleArmedSkill(next: NextMessageStore, skill: ArmedSkill) {
  const isArmed = next.snapshot().skills.some(({ id }) => id === skill.id);
  if (isArmed) disarmSkill(next, skill.id);
  else armSkill(next, skill);
}
