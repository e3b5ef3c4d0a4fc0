import { useSyncExternalStore } from 'react';
import { createStore } from '@/services/createStore';
import { opensWithCommand } from '../data/textTriggers';

export type ChatDraftStore = ReturnType<typeof createChatDraftStore>;

const joinTexts = (...texts: string[]) => texts.filter((text) => text.trim()).join('\n\n');

/** What the user is writing. It has a store of its own, so that a key draws only what shows the text. */
export function createChatDraftStore(initial = '') {
  const text = createStore(initial);
  let revision = 0;
  /** What the app itself has put into the field. Untouched, it may go again without a trace. */
  let offered = '';
  /** What the user was writing when another text took the field. */
  let waiting = '';

  const ownText = () => (text.snapshot() === offered ? '' : text.snapshot());

  function set(next: string) {
    if (next === text.snapshot()) return;
    revision += 1;
    text.set(next);
  }

  function takeField(next: string, isOffer: boolean) {
    if (next === text.snapshot()) return;
    waiting = joinTexts(waiting, ownText());
    offered = isOffer ? next : '';
    revision += 1;
    text.set(next);
  }

  /** The field's text is sent, or done with: what had to wait follows. */
  function next() {
    const following = waiting;
    waiting = '';
    set(following);
  }

  return {
    getSnapshot: text.snapshot,
    /** Counts the changes: tells a text that was typed and erased from one that nobody touched. */
    getRevision: () => revision,
    getWaiting: () => waiting,
    hasText: () => text.snapshot().trim() !== '',
    isSlash: () => opensWithCommand(text.snapshot()),
    subscribe: text.subscribe,
    set,

    /** A text to begin with: it stands above what the user has written already. */
    suggest(suggestion: string) {
      const own = ownText();
      offered = own ? '' : suggestion;
      set(joinTexts(suggestion, own));
    },

    /** A prompt from elsewhere takes the field. What the user was writing comes back after the next send. */
    offer: (prompt: string) => takeField(prompt, true),
    /** So does a message of the user's own, to be sent again. */
    putBack: (message: string) => takeField(message, false),
    keepForLater(later: string) {
      waiting = joinTexts(waiting, later);
    },

    next,
    /** What the app itself has put into the field was meant for the conversation that is left. */
    dropOffer() {
      if (!ownText()) next();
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
