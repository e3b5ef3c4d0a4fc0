import { createStore } from '@/services/createStore';
import { type DraftBindings, draftsForChat, type SkillRecord } from './skillRecord';

/** For as long as the app runs. */
export const draftBindings = createStore<DraftBindings>({});

/** The app learns of a draft only by finding it in the catalogue. This tells the new ones from the others. */
export function createDraftWatch() {
  let seen: Set<string> | undefined;

  /** Binds the new drafts to the open chat. True when one of them is that chat's own. */
  return function notice(drafts: SkillRecord[], chatId: string | null, isStreaming: boolean): boolean {
    // What is there at first is no news.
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
