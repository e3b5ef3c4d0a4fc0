import type { HarnessPreset } from '@/models/data/harnessPresets';
import type { Store } from '@/services/createStore';
import { patch } from '@/services/watchStores';
import { type ArmedSkill, joined, type NextMessage, without, withSkill } from '../data/nextMessage';
import type { PendingAttachment } from '../data/pendingAttachment';

/** The one owner of what the user is about to send. */
export type NextMessageStore = Store<NextMessage>;

export const setAttachments = (next: NextMessageStore, attachments: PendingAttachment[]) =>
  patch(next, { attachments });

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
