import { useSyncExternalStore } from 'react';
import { createEmitter } from '@/services/createEmitter';
import { createStore, type Store, useStore } from '@/services/createStore';
import { debounce } from '@/services/timing';
import {
  type Draft,
  type EarlierTry,
  EMPTY_DRAFT,
  fillEmpty,
  joinTexts,
  type KeptDraft,
  makeWay,
  messageIn,
  showsHanded,
  suggestIn,
  textOf,
  typeInto,
  withoutGuest,
} from '../data/draft';
import { opensWithCommand } from '../data/textTriggers';

export type ChatDraftStore = ReturnType<typeof createChatDraftStore>;

/** A text that was handed to its sender. */
export type HandedText = {
  text: string;
  /** Of the same text, unchanged. */
  earlier: EarlierTry | null;
  /** It is gone for good, or its sender shows it elsewhere. */
  depart: () => void;
  /** It wasn't sent: it stands in the field again. */
  giveBack: () => void;
};

/** Longer than a held backspace takes to repeat: it would go on in the text that has come back. */
const EMPTY_FOR_MS = 800;

/** The one owner of the text in the composer's field. */
export function createChatDraftStore(
  initial = '',
  state: Store<Draft> = createStore({ ...EMPTY_DRAFT, own: initial }),
) {
  const invitation = createEmitter();

  function change(next: Draft) {
    const { guest } = state.snapshot();
    state.set(next);
    const isRewriting =
      next.guest?.is === 'rewrite' && guest?.is === 'rewrite' && next.guest.request === guest.request;
    if (guest?.is === 'rewrite' && !isRewriting) guest.request.abort();
  }

  /** What the field holds. What a sender has only shows there: an input method would write on in it. */
  const text = () => (showsHanded(state.snapshot()) ? '' : textOf(state.snapshot()));
  const fillSoon = debounce(() => change(fillEmpty(state.snapshot())), EMPTY_FOR_MS);

  let isTyping = false;
  let hasTyped = false;

  /** A message of the user's own takes the field, to be sent again. */
  function putBack(message: string, earlier: EarlierTry | null = null) {
    const before = withoutGuest(state.snapshot());
    change({ ...(before.own === message ? before : makeWay(before)), own: message, earlier });
  }

  return {
    snapshot: state.snapshot,
    subscribe: state.subscribe,
    text,
    hasText: () => textOf(state.snapshot()).trim() !== '',
    isSlash: () => opensWithCommand(text()),
    /** Its first words, or all, are neither written nor asked for by this user. */
    isUnasked() {
      const { guest } = state.snapshot();
      return guest?.is === 'suggestion' && guest.isUnasked;
    },
    rewriteStatus() {
      const { guest } = state.snapshot();
      if (guest?.is !== 'rewrite') return 'none';
      return guest.isDone ? 'done' : 'running';
    },

    /** After a press elsewhere with which the user has spoken: the field is where they go on. */
    inviteTyping: invitation.emit,
    onInvitation: invitation.on,

    type(typed: string) {
      if (typed === text()) return;
      isTyping = hasTyped = true;
      change(typeInto(state.snapshot(), typed));
      isTyping = false;
      if (state.snapshot().waiting) fillSoon();
    },

    /** Whether the change that is just being told of has been typed. */
    isTyping: () => isTyping,
    /** Since its screen has opened. */
    hasTyped: () => hasTyped,

    /** A text to begin with: it stands above what the user has written, in place of the suggestion before. */
    suggest: (suggestion: string) => change(suggestIn(state.snapshot(), suggestion)),
    dropSuggestion() {
      if (state.snapshot().guest?.is === 'suggestion') change(fillEmpty(withoutGuest(state.snapshot())));
    },
    /** A prompt from elsewhere takes the field. */
    offer: (prompt: string, isUnasked = true) =>
      change(suggestIn(makeWay(state.snapshot()), prompt, isUnasked)),
    putBack,
    /** Above what the user is writing. */
    prepend(returned: string) {
      const { own, ...others } = withoutGuest(state.snapshot());
      if (returned) change({ ...others, own: joinTexts(returned, own) });
    },

    /** All that the user has written goes elsewhere. What a sender has may still come back here. */
    takeOut() {
      const { guest, waiting, onTheirWay, elsewhere } = state.snapshot();
      const written = joinTexts(messageIn(state.snapshot()), waiting);
      const handed = guest?.is === 'handed' ? guest : null;
      if (written) change({ ...EMPTY_DRAFT, onTheirWay, elsewhere, guest: handed });
      return written;
    },
    /** The device keeps what another field shows with this one's, where it is after a restart. */
    keepToo(elsewhere: string) {
      const now = state.snapshot();
      if (now.elsewhere !== elsewhere) change({ ...now, elsewhere });
    },

    /**
     * To a sender, who may take his time: until it departs, the field goes on showing it. One who keeps it on the
     * device himself says so.
     */
    handOver({ isKept = false } = {}): HandedText {
      const before = state.snapshot();
      const handed = messageIn(before);
      const earlier = before.earlier?.text === handed ? before.earlier : null;
      const guest = { is: 'handed' as const, text: handed };
      const onTheirWay = isKept ? before.onTheirWay : [...before.onTheirWay, handed];
      change({ ...before, own: '', guest, onTheirWay, earlier: null });

      /** Tells whether the field still shows it. */
      function arrive() {
        const now = state.snapshot();
        const place = isKept ? -1 : now.onTheirWay.indexOf(handed);
        change({ ...now, onTheirWay: now.onTheirWay.filter((_, index) => index !== place) });
        return now.guest === guest;
      }
      return {
        text: handed,
        earlier,
        depart() {
          const isShown = arrive();
          const now = state.snapshot();
          change(isShown ? fillEmpty({ ...now, guest: null }) : now);
        },
        giveBack() {
          const isShown = arrive();
          const now = state.snapshot();
          const isAlone = now.own.trim() === '';
          if (isShown)
            change({ ...now, own: isAlone ? handed : joinTexts(handed, now.own), guest: null, earlier });
          else if (handed.trim()) putBack(handed, earlier);
        },
      };
    },

    /** Shows a rewrite of the user's words as it grows. Whoever else changes the field aborts its request. */
    beginRewrite(request: AbortController) {
      const before = state.snapshot();
      const own = messageIn(before);
      // From a second rewrite, too, the way back leads to what the user wrote.
      const written = before.guest?.is === 'rewrite' ? before.own : own;
      function show(rewrite: string, isDone = false) {
        if (request.signal.aborted) return;
        change({
          ...state.snapshot(),
          own: isDone ? written : own,
          guest: { is: 'rewrite', text: rewrite, isDone, request },
        });
      }
      show('');
      return show;
    },
    /** Half a rewrite goes, one that is done stays for good. */
    endRewrite() {
      if (state.snapshot().guest?.is === 'rewrite') change(withoutGuest(state.snapshot()));
    },
    undoRewrite() {
      const now = state.snapshot();
      if (now.guest?.is === 'rewrite') change({ ...now, own: now.own.trim(), guest: null });
    },

    /** Brings back what the device has kept. In a field that `isTaken` it has to wait. */
    restore({ text: own, waiting, suggestion, earlier }: KeptDraft, isTaken: boolean) {
      const before = state.snapshot();
      const later = isTaken && own !== textOf(before) ? joinTexts(own, waiting) : waiting;
      const restored = { ...before, waiting: joinTexts(before.waiting, later) };
      if (isTaken) return change(restored);
      change(
        fillEmpty({
          ...restored,
          own,
          earlier,
          guest: suggestion ? { is: 'suggestion', text: suggestion, isUnasked: true } : null,
        }),
      );
    },
  };
}

export const useChatDraft = ({ subscribe, text }: ChatDraftStore) =>
  useSyncExternalStore(subscribe, text, text);

/** What a sender has. The field shows it in the place of its hint. */
export const useSentText = (draft: ChatDraftStore) =>
  useStore(draft, (now) => (showsHanded(now) ? textOf(now) : ''));

/** Draws the caller again only when one of them flips. */
export const useChatDraftFlags = ({ subscribe, hasText, isSlash, isUnasked }: ChatDraftStore) => ({
  hasText: useSyncExternalStore(subscribe, hasText, hasText),
  isSlash: useSyncExternalStore(subscribe, isSlash, isSlash),
  isUnasked: useSyncExternalStore(subscribe, isUnasked, isUnasked),
});

export const useRewriteStatus = ({ subscribe, rewriteStatus }: ChatDraftStore) =>
  useSyncExternalStore(subscribe, rewriteStatus, rewriteStatus);
