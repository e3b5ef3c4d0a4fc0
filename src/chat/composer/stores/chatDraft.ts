import { useSyncExternalStore } from 'react';
import { createEmitter } from '@/services/createEmitter';
import { createStore, type Store, useStore } from '@/services/createStore';
import { debounce } from '@/services/timing';
import {
  type Draft,
  type EarlierTry,
  EMPTY_DRAFT,
  fillIfEmpty,
  joinTexts,
  type KeptDraft,
  moveToWaiting,
  showsTextBeingSent,
  textOf,
  textToSend,
  typeInto,
  withoutGuest,
  withSuggestion,
} from '../data/draft';
import { opensWithCommand } from '../data/textTriggers';

export type ChatDraftStore = ReturnType<typeof createChatDraftStore>;

/** Text that was taken out of the draft to be sent. At the end, the sender calls one of the two functions. */
export type TextBeingSent = {
  text: string;
  /** An earlier attempt to send exactly this text. */
  earlier: EarlierTry | null;
  /** For a text that was sent, or that is shown elsewhere now. */
  removeFromField: () => void;
  /** For a text that wasn't sent. */
  returnToField: () => void;
};

/**
 * How long the field has to be empty before a waiting text returns to it. A backspace key that is held down would
 * otherwise delete that, too.
 */
const EMPTY_FOR_MS = 800;

/** Owns the text of the composer's field. Nothing else writes it. */
export function createChatDraftStore(
  initial = '',
  state: Store<Draft> = createStore({ ...EMPTY_DRAFT, own: initial }),
) {
  const focusRequest = createEmitter();

  function change(next: Draft) {
    const { guest } = state.snapshot();
    state.set(next);
    const isRewriting =
      next.guest?.is === 'rewrite' && guest?.is === 'rewrite' && next.guest.request === guest.request;
    if (guest?.is === 'rewrite' && !isRewriting) guest.request.abort();
  }

  /**
   * The field's value. Text that is being sent is only its placeholder, as an input method would go on composing in a
   * value.
   */
  const text = () => (showsTextBeingSent(state.snapshot()) ? '' : textOf(state.snapshot()));
  const fillSoon = debounce(() => change(fillIfEmpty(state.snapshot())), EMPTY_FOR_MS);

  let isTyping = false;
  let hasTyped = false;

  /** Puts a message back into the field. What the user was writing returns once the field is empty. */
  function putBack(message: string, earlier: EarlierTry | null = null) {
    const before = withoutGuest(state.snapshot());
    change({ ...(before.own === message ? before : moveToWaiting(before)), own: message, earlier });
  }

  return {
    snapshot: state.snapshot,
    subscribe: state.subscribe,
    text,
    hasText: () => textOf(state.snapshot()).trim() !== '',
    isSlash: () => opensWithCommand(text()),
    /** Whether the field begins with a suggestion that the user didn't ask for, such as a link's prompt. */
    isUnasked() {
      const { guest } = state.snapshot();
      return guest?.is === 'suggestion' && guest.isUnasked;
    },
    rewriteStatus() {
      const { guest } = state.snapshot();
      if (guest?.is !== 'rewrite') return 'none';
      return guest.isDone ? 'done' : 'running';
    },

    /** Asks the field to take the focus, for a press elsewhere after which the user will type. */
    focusOnDesktop: focusRequest.emit,
    onFocusRequest: focusRequest.on,

    type(typed: string) {
      if (typed === text()) return;
      isTyping = hasTyped = true;
      change(typeInto(state.snapshot(), typed));
      isTyping = false;
      if (state.snapshot().waiting) fillSoon();
    },

    /** Whether the change that listeners are being told about was typed. */
    isTyping: () => isTyping,
    /** Whether the user has typed anything since the screen was opened. */
    hasTyped: () => hasTyped,

    /** Shows a suggestion above the user's text, in place of an earlier one. */
    suggest: (suggestion: string) => change(withSuggestion(state.snapshot(), suggestion)),
    dropSuggestion() {
      if (state.snapshot().guest?.is === 'suggestion') change(fillIfEmpty(withoutGuest(state.snapshot())));
    },
    /** Puts a prompt from elsewhere into the field. The user's text returns once the field is empty. */
    offer: (prompt: string, isUnasked = true) =>
      change(withSuggestion(moveToWaiting(state.snapshot()), prompt, isUnasked)),
    putBack,
    /** Puts a returned text above what the user is writing. */
    prepend(returned: string) {
      const { own, ...others } = withoutGuest(state.snapshot());
      if (returned) change({ ...others, own: joinTexts(returned, own) });
    },

    /** Empties the field and returns the user's text. Text that is being sent isn't affected. */
    takeOut() {
      const { guest, waiting, onTheirWay, otherField } = state.snapshot();
      const written = joinTexts(textToSend(state.snapshot()), waiting);
      const beingSent = guest?.is === 'beingSent' ? guest : null;
      if (written) change({ ...EMPTY_DRAFT, onTheirWay, otherField, guest: beingSent });
      return written;
    },
    /** Stores another field's text with this draft, such as a voice call's. After a restart, it is here. */
    storeOtherField(otherField: string) {
      const now = state.snapshot();
      if (now.otherField !== otherField) change({ ...now, otherField });
    },

    /**
     * Takes the text out of the draft to send it. Until the caller reports the result, the field shows it and the
     * device stores it. `isKept`: the caller stores it.
     */
    beginSending({ isKept = false } = {}): TextBeingSent {
      const before = state.snapshot();
      const sentText = textToSend(before);
      const earlier = before.earlier?.text === sentText ? before.earlier : null;
      const guest = { is: 'beingSent' as const, text: sentText };
      const onTheirWay = isKept ? before.onTheirWay : [...before.onTheirWay, sentText];
      change({ ...before, own: '', guest, onTheirWay, earlier: null });

      /** Returns whether the field still shows the text. */
      function endSending() {
        const now = state.snapshot();
        const position = isKept ? -1 : now.onTheirWay.indexOf(sentText);
        change({ ...now, onTheirWay: now.onTheirWay.filter((_, index) => index !== position) });
        return now.guest === guest;
      }
      return {
        text: sentText,
        earlier,
        removeFromField() {
          const isShown = endSending();
          const now = state.snapshot();
          change(isShown ? fillIfEmpty({ ...now, guest: null }) : now);
        },
        returnToField() {
          const isShown = endSending();
          const now = state.snapshot();
          const isAlone = now.own.trim() === '';
          if (isShown)
            change({ ...now, own: isAlone ? sentText : joinTexts(sentText, now.own), guest: null, earlier });
          else if (sentText.trim()) putBack(sentText, earlier);
        },
      };
    },

    /** Returns a function that shows a rewrite as it arrives. Other changes of the field abort `request`. */
    beginRewrite(request: AbortController) {
      const before = state.snapshot();
      const own = textToSend(before);
      // Undoing a second rewrite restores what the user wrote, not the first rewrite.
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
    /** Drops an unfinished rewrite. A finished one stays, and can't be undone any more. */
    endRewrite() {
      if (state.snapshot().guest?.is === 'rewrite') change(withoutGuest(state.snapshot()));
    },
    undoRewrite() {
      const now = state.snapshot();
      if (now.guest?.is === 'rewrite') change({ ...now, own: now.own.trim(), guest: null });
    },

    /** Restores the stored draft. If the field already contains another text, the draft waits until it is empty. */
    restore({ text: own, waiting, suggestion, earlier }: KeptDraft, isTaken: boolean) {
      const before = state.snapshot();
      const later = isTaken && own !== textOf(before) ? joinTexts(own, waiting) : waiting;
      const restored = { ...before, waiting: joinTexts(before.waiting, later) };
      if (isTaken) return change(restored);
      change(
        fillIfEmpty({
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

/** The text that is being sent. The field shows it as its placeholder. */
export const useSentText = (draft: ChatDraftStore) =>
  useStore(draft, (now) => (showsTextBeingSent(now) ? textOf(now) : ''));

/** Re-renders the caller only when one of these flags changes. */
export const useChatDraftFlags = ({ subscribe, hasText, isSlash, isUnasked }: ChatDraftStore) => ({
  hasText: useSyncExternalStore(subscribe, hasText, hasText),
  isSlash: useSyncExternalStore(subscribe, isSlash, isSlash),
  isUnasked: useSyncExternalStore(subscribe, isUnasked, isUnasked),
});

export const useRewriteStatus = ({ subscribe, rewriteStatus }: ChatDraftStore) =>
  useSyncExternalStore(subscribe, rewriteStatus, rewriteStatus);
