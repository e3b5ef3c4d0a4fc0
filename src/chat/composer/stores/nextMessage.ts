import type { PendingAttachment } from '@/attachments/data/pendingAttachment';
import type { HarnessPreset } from '@/models/data/harnessPresets';
import { createStore, type Store } from '@/services/createStore';
import { derivedStore, patch } from '@/services/watchStores';
import {
  type ArmedSkill,
  type Belongings,
  belongingsStillIn,
  type ChosenRecipe,
  filesOfUser,
  hasNoChoices,
  type NewChat,
  type NextMessage,
  NO_BELONGINGS,
  NOTHING_YET,
  onlyRecipe,
  type StoredMessage,
  union,
  withBelongings,
  withLaterIfDue,
  without,
  withoutBelongings,
  withRecipeInLater,
  withReturnedMessage,
  withSkill,
  withWords,
} from '../data/nextMessage';
import { createChatDraftStore } from './chatDraft';

/**
 * What the user is about to send. Only the draft writes its text (`words`). Only the functions below write its
 * "belongings": files, a recipe, a preset and skills. Those in `later` wait until this message has been sent.
 */
export type NextMessageStore = Store<NextMessage>;

export function createNextMessage() {
  const next = createStore(NOTHING_YET);
  const words = derivedStore(
    [next],
    () => next.snapshot().words,
    (changed) => next.set((now) => withWords(now, changed)),
  );
  return { next, draft: createChatDraftStore('', words) };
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
  next.set((now) => withLaterIfDue({ ...now, recipe }));

/** Also adds the recipe's files. Another recipe that was selected moves to `later`. */
export function selectRecipe(
  next: NextMessageStore,
  recipe: ChosenRecipe | null,
  files: PendingAttachment[],
) {
  if (recipe && recipe.metadata.id !== next.snapshot().recipe?.metadata.id) moveRecipeToLater(next);
  patch(next, { recipe, attachments: [...filesOfUser(next.snapshot()), ...files] });
}

/** For a message that is sent first, such as a link's prompt. */
export const moveRecipeToLater = (next: NextMessageStore) => next.set(withRecipeInLater);

export const changeNewChat = (next: NextMessageStore, change: (newChat: NewChat) => NewChat) =>
  patch(next, { newChat: change(next.snapshot().newChat) });

/**
 * The belongings of a message that is being sent stay in the composer until `take`, which returns those that the user
 * hasn't removed meanwhile. `putBack` undoes `take`.
 */
export function markBeingSent(next: NextMessageStore, belongings: Belongings) {
  let taken: Belongings | null = null;
  patch(next, { beingSent: belongings });
  return {
    take() {
      const now = next.snapshot();
      taken = belongingsStillIn(now, now.beingSent);
      next.set(withLaterIfDue({ ...now, ...withoutBelongings(now, taken), beingSent: NO_BELONGINGS }));
      return taken;
    },
    putBack() {
      const now = taken?.recipe ? withRecipeInLater(next.snapshot()) : next.snapshot();
      next.set({ ...now, ...(taken && withBelongings(now, taken)), beingSent: NO_BELONGINGS });
    },
  };
}

export const putBackBelongings = (next: NextMessageStore, returned: Belongings, newChat?: NewChat) =>
  next.set((now) => withReturnedMessage(now, returned, newChat));

/** If the composer is in use, the stored belongings wait in `later`. */
export function restoreStored(
  next: NextMessageStore,
  { belongings, later, newChat }: StoredMessage,
  isComposerInUse: boolean,
) {
  const before = next.snapshot();
  // If the user has chosen another recipe meanwhile, the stored one waits.
  const secondRecipe = before.recipe ? onlyRecipe(belongings) : NO_BELONGINGS;
  const isOtherRecipe = secondRecipe.recipe?.metadata.id !== before.recipe?.metadata.id;
  const others = withoutBelongings(belongings, secondRecipe);
  const waiting = isComposerInUse ? withBelongings(later, withoutBelongings(others, before)) : later;
  patch(next, {
    ...(!isComposerInUse && withBelongings(before, others)),
    later: withBelongings(before.later, isOtherRecipe ? withBelongings(waiting, secondRecipe) : waiting),
    newChat: hasNoChoices(before.newChat) ? newChat : before.newChat,
  });
}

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
