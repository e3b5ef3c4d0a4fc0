import { useSyncExternalStore } from 'react';
import { createStore } from '@/services/createStore';

export type ChatDraftStore = ReturnType<typeof createChatDraftStore>;

/** What the user is writing. It has a store of its own, so that a key draws only what shows the text. */
export function createChatDraftStore(initial = '') {
  const text = createStore(initial);
  let revision = 0;

  return {
    getSnapshot: text.snapshot,
    /** Counts the changes: tells a text that was typed and erased from one that nobody touched. */
    getRevision: () => revision,
    hasText: () => text.snapshot().trim() !== '',
    isSlash: () => text.snapshot().startsWith('/'),
    subscribe: text.subscribe,
    set(next: string) {
      if (next === text.snapshot()) return;
      revision += 1;
      text.set(next);
    },
  };
}

export const useChatDraft = ({ subscribe, getSnapshot }: ChatDraftStore) =>
  useSyncExternalStore(subscribe, getSnapshot, getSnapshot);

/** Draws the caller again only when one of the two flips. */
export const useChatDraftFlags = ({ subscribe, hasText, isSlash }: ChatDraftStore) => ({
  hasText: useSyncExternalStore(subscribe, hasText, hasText),
  isSlash: useSyncExternalStore(subscribe, isSlash, isSlash),
});
