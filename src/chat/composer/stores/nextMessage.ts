import type { HarnessPreset } from '@/models/data/harnessPresets';
import { createStore, type Store } from '@/services/createStore';
import { patch, viewOf } from '@/services/watchStores';
import {
  type ArmedSkill,
  joined,
  type NextMessage,
  NOTHING_YET,
  without,
  withSkill,
  withWords,
} from '../data/nextMessage';
import type { PendingAttachment } from '../data/pendingAttachment';
import { createChatDraftStore } from './chatDraft';

/** The one owner of what the user is about to send. */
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
