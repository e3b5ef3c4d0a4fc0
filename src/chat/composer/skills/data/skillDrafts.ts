import { createStore } from '@/services/createStore';
import { type DraftBindings, draftsForChat, type SkillRecord } from './skillRecord';

/** Not stored on the device. */
export const draftBindings = createStore<DraftBindings>({});

/** Finds new drafts by comparing the catalogue with earlier ones, as nothing else reports them. */
export function createDraftWatch() {
  let seen: Set<string> | undefined;

  /** Binds new drafts to the open chat. Returns whether one of them belongs to it. */
  return function noticeDrafts(drafts: SkillRecord[], chatId: string | null, isStreaming: boolean): boolean {
    // The drafts in the first catalogue aren't new.
    seen ??= new Set(drafts.map(({ id }) => id));
    if (isStreaming) return false;
    const fresh = drafts.filter(({ id }) => !seen?.has(id));
    for (const { id } of fresh) {
      seen.add(id);
      if (chatId) draftBindings.set((bindings) => ({ ...bindings, [id]: chatId }));
    }
    return draftsForChat(fresh, chatId, draftBindings.snapshot()).length > 0;
  };
}
