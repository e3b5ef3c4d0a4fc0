import type { PendingAttachment } from '@/attachments/data/pendingAttachment';
import type { HarnessPreset } from '@/models/data/harnessPresets';
import { createStore, type Store } from '@/services/createStore';
import { patch, viewOf } from '@/services/watchStores';
import {
  type ArmedSkill,
  type Belongings,
  filesOfUser,
  givenBack,
  isPlain,
  joined,
  type KeptMessage,
  type NewChat,
  type NextMessage,
  NO_BELONGINGS,
  NOTHING_YET,
  recipeIn,
  stillThere,
  takenOut,
  type WaitingRecipe,
  withNextInTurn,
  without,
  withRecipeAside,
  withReturned,
  withSkill,
  withWords,
} from '../data/nextMessage';
import { createChatDraftStore } from './chatDraft';

/** The one owner of what the user is about to send. The functions below write it, and the draft its words. */
export type NextMessageStore = Store<NextMessage>;

export function createNextMessage() {
  const next = createStore(NOTHING_YET);
  const words = viewOf(
    [next],
    () => next.snapshot().words,
    (changed) => next.set((now) => withWords(now, changed)),
  );
  return { next, draft: createChatDraftStore('', words) };
}

/** What is taken out doesn't go with a message that is being sent either. */
export function setAttachments(next: NextMessageStore, attachments: PendingAttachment[]) {
  const { lent } = next.snapshot();
  const others = without(lent.attachments, attachments);
  const left = others.length > 0 && { lent: { ...lent, attachments: without(lent.attachments, others) } };
  patch(next, { attachments, ...left });
}

/** Those that are there already stay as they are. */
export const addAttachments = (next: NextMessageStore, added: PendingAttachment[]) =>
  setAttachments(next, joined(next.snapshot().attachments, added));

export const removeAttachments = (next: NextMessageStore, removed: { id: string }[]) =>
  setAttachments(next, without(next.snapshot().attachments, removed));

/** Null for none. What came with the one before stays. */
export const setRecipe = (next: NextMessageStore, recipe: WaitingRecipe | null) =>
  next.set((now) => withNextInTurn({ ...now, recipe }));

/** Another one waits until this is sent; the same one, filled in anew, gives way with its files. */
export function takeRecipe(next: NextMessageStore, recipe: WaitingRecipe | null, files: PendingAttachment[]) {
  if (recipe && recipe.metadata.id !== next.snapshot().recipe?.metadata.id) putRecipeAside(next);
  patch(next, { recipe, attachments: [...filesOfUser(next.snapshot()), ...files] });
}

/** Until a prompt from elsewhere has been sent. */
export const putRecipeAside = (next: NextMessageStore) => next.set(withRecipeAside);

export const changeNewChat = (next: NextMessageStore, change: (newChat: NewChat) => NewChat) =>
  patch(next, { newChat: change(next.snapshot().newChat) });

/** What is being sent shows here until its message departs. What its user has taken out by then stays behind. */
export function lend(next: NextMessageStore, meant: Belongings) {
  let taken: Belongings | null = null;
  patch(next, { lent: meant });
  return {
    take() {
      const now = next.snapshot();
      taken = stillThere(now, now.lent);
      next.set(withNextInTurn({ ...now, ...takenOut(now, taken), lent: NO_BELONGINGS }));
      return taken;
    },
    giveBack() {
      const now = taken?.recipe ? withRecipeAside(next.snapshot()) : next.snapshot();
      next.set({ ...now, ...(taken && givenBack(now, taken)), lent: NO_BELONGINGS });
    },
  };
}

/** A message that never left is here again. */
export const takeReturned = (next: NextMessageStore, returned: Belongings, newChat?: NewChat) =>
  next.set((now) => withReturned(now, returned, newChat));

/** What the device has kept. If the field is taken, it waits. */
export function restoreKept(
  next: NextMessageStore,
  { belongings, later, newChat }: KeptMessage,
  isTaken: boolean,
) {
  const before = next.snapshot();
  // One that has come meanwhile goes first, and in place of the same one.
  const waiting = before.recipe ? recipeIn(belongings) : NO_BELONGINGS;
  const isAnother = waiting.recipe?.metadata.id !== before.recipe?.metadata.id;
  const others = takenOut(belongings, waiting);
  const kept = isTaken ? givenBack(later, takenOut(others, before)) : later;
  patch(next, {
    ...(!isTaken && givenBack(before, others)),
    later: givenBack(before.later, isAnother ? givenBack(kept, waiting) : kept),
    newChat: isPlain(before.newChat) ? newChat : before.newChat,
  });
}

/** Null disarms. */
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
