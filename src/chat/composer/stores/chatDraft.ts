import { useSyncExternalStore } from 'react';
import { createEmitter } from '@/services/createEmitter';
import { createStore, type Store, useStore } from '@/services/createStore';
import { debounce } from '@/services/timing';
import {
  type Draft,
  draftTextOf,
  type EarlierTry,
  EMPTY_DRAFT,
  fillIfEmpty,
  joinTexts,
  moveToWaiting,
  type StoredDraft,
  showsTextBeingSent,
  textToSend,
  typeInto,
  withoutAppText,
  withSuggestion,
} from '../data/draft';
import { beginsWithCommand } from '../data/textTriggers';

export type ChatDraftStore = ReturnType<typeof createChatDraftStore>;

/** Text taken out of the draft to be sent. The sender then calls one of the two functions. */
export type TextBeingSent = {
  text: string;
  /** An earlier attempt to send exactly this text. */
  earlier: EarlierTry | null;
  /** For a text that was sent, or that is shown elsewhere now. */
  removeFromField: () => void;
  returnToField: () => void;
};

/**
 * How long the field must be empty before a waiting text returns. Otherwise, a held backspace key would delete that
 * too.
 */
const EMPTY_FOR_MS = 800;

/**
 * Owns the text of the composer's field. `userText` is the user's own, and `appText` a suggestion, a rewrite or a text
 * that is being sent. `waiting` returns once the field is empty.
 */
export function createChatDraftStore(
  initial = '',
  state: Store<Draft> = createStore({ ...EMPTY_DRAFT, userText: initial }),
) {
  const focusRequest = createEmitter();

  /** Also cancels a rewrite that the draft no longer contains. */
  function change(next: Draft) {
    const { appText } = state.snapshot();
    state.set(next);
    const isRewriting =
      next.appText?.is === 'rewrite' && appText?.is === 'rewrite' && next.appText.request === appText.request;
    if (appText?.is === 'rewrite' && !isRewriting) appText.request.abort();
  }

  /** Text that is being sent is only the field's placeholder: an input method would go on changing a value. */
  const text = () => (showsTextBeingSent(state.snapshot()) ? '' : draftTextOf(state.snapshot()));
  const fillSoon = debounce(() => change(fillIfEmpty(state.snapshot())), EMPTY_FOR_MS);

  let isTyping = false;
  let hasTyped = false;

  /** What the user was writing returns once the field is empty. */
  function putBack(message: string, earlier: EarlierTry | null = null) {
    const before = withoutAppText(state.snapshot());
    change({ ...(before.userText === message ? before : moveToWaiting(before)), userText: message, earlier });
  }

  return {
    snapshot: state.snapshot,
    subscribe: state.subscribe,
    text,
    hasText: () => draftTextOf(state.snapshot()).trim() !== '',
    isSlash: () => beginsWithCommand(text()),
    /** Whether the field begins with a suggestion that nobody asked for, such as a link's prompt. */
    isUnrequested() {
      const { appText } = state.snapshot();
      return appText?.is === 'suggestion' && appText.isUnrequested;
    },
    rewriteStatus() {
      const { appText } = state.snapshot();
      if (appText?.is !== 'rewrite') return 'none';
      return appText.isDone ? 'done' : 'running';
    },

    /** Focuses the field on devices with a mouse. */
    focusOnDesktop: focusRequest.emit,
    onFocusRequest: focusRequest.on,

    type(typed: string) {
      if (typed === text()) return;
      isTyping = hasTyped = true;
      change(typeInto(state.snapshot(), typed));
      isTyping = false;
      if (state.snapshot().waiting) fillSoon();
    },

    /** For listeners: whether the draft is changing because the user types. */
    isTyping: () => isTyping,
    hasTyped: () => hasTyped,

    suggest: (suggestion: string) => change(withSuggestion(state.snapshot(), suggestion)),
    dropSuggestion() {
      if (state.snapshot().appText?.is === 'suggestion')
        change(fillIfEmpty(withoutAppText(state.snapshot())));
    },
    /** The user's text returns once the field is empty. */
    showPrompt: (prompt: string, isUnrequested = true) =>
      change(withSuggestion(moveToWaiting(state.snapshot()), prompt, isUnrequested)),
    putBack,
    prepend(returned: string) {
      const { userText, ...others } = withoutAppText(state.snapshot());
      if (returned) change({ ...others, userText: joinTexts(returned, userText) });
    },

    /** Empties the field and returns the user's text, but not a text that is being sent. */
    takeOut() {
      const { appText, waiting, textsBeingSent, textInOtherField } = state.snapshot();
      const written = joinTexts(textToSend(state.snapshot()), waiting);
      const beingSent = appText?.is === 'beingSent' ? appText : null;
      if (written) change({ ...EMPTY_DRAFT, textsBeingSent, textInOtherField, appText: beingSent });
      return written;
    },
    /** For a voice call's field or the tools' search. After a restart, the text is in this field. */
    storeTextInOtherField(textInOtherField: string) {
      const now = state.snapshot();
      if (now.textInOtherField !== textInOtherField) change({ ...now, textInOtherField });
    },

    /**
     * Takes the text out of the draft. Until the caller reports the result, the field shows it, and the device stores
     * it unless `isStoredElsewhere`.
     */
    beginSending({ isStoredElsewhere = false } = {}): TextBeingSent {
      const before = state.snapshot();
      const sentText = textToSend(before);
      const earlier = before.earlier?.text === sentText ? before.earlier : null;
      const appText = { is: 'beingSent' as const, text: sentText };
      const textsBeingSent = isStoredElsewhere ? before.textsBeingSent : [...before.textsBeingSent, sentText];
      change({ ...before, userText: '', appText, textsBeingSent, earlier: null });

      /** Returns whether the field still shows the text. */
      function endSending() {
        const now = state.snapshot();
        // The user may have sent the same text twice, so only remove one.
        const position = isStoredElsewhere ? -1 : now.textsBeingSent.indexOf(sentText);
        change({ ...now, textsBeingSent: now.textsBeingSent.filter((_, index) => index !== position) });
        return now.appText === appText;
      }
      return {
        text: sentText,
        earlier,
        removeFromField() {
          const isShown = endSending();
          const now = state.snapshot();
          change(isShown ? fillIfEmpty({ ...now, appText: null }) : now);
        },
        returnToField() {
          const isShown = endSending();
          const now = state.snapshot();
          const hasTypedNothingNew = now.userText.trim() === '';
          if (isShown)
            change({
              ...now,
              userText: hasTypedNothingNew ? sentText : joinTexts(sentText, now.userText),
              appText: null,
              earlier,
            });
          else if (sentText.trim()) putBack(sentText, earlier);
        },
      };
    },

    /** Returns a function that shows a rewrite as it arrives. Other changes of the field abort `request`. */
    beginRewrite(request: AbortController) {
      const before = state.snapshot();
      const userText = textToSend(before);
      // Undo restores what the user wrote, even after a second rewrite. If the second one fails, the first one returns.
      const textForUndo = before.appText?.is === 'rewrite' ? before.userText : userText;
      function show(rewrite: string, isDone = false) {
        if (request.signal.aborted) return;
        change({
          ...state.snapshot(),
          userText: isDone ? textForUndo : userText,
          appText: { is: 'rewrite', text: rewrite, isDone, request },
        });
      }
      show('');
      return show;
    },
    /** Drops an unfinished rewrite. A finished one stays, and can no longer be undone. */
    endRewrite() {
      if (state.snapshot().appText?.is === 'rewrite') change(withoutAppText(state.snapshot()));
    },
    undoRewrite() {
      const now = state.snapshot();
      if (now.appText?.is === 'rewrite') change({ ...now, userText: now.userText.trim(), appText: null });
    },

    /** If the field is in use, the stored draft waits until it is empty. */
    restore({ text: userText, waiting, suggestion, earlier }: StoredDraft, isInUse: boolean) {
      const before = state.snapshot();
      const addedToWaiting =
        isInUse && userText !== draftTextOf(before) ? joinTexts(userText, waiting) : waiting;
      const restored = { ...before, waiting: joinTexts(before.waiting, addedToWaiting) };
      if (isInUse) return change(restored);
      change(
        fillIfEmpty({
          ...restored,
          userText,
          earlier,
          appText: suggestion ? { is: 'suggestion', text: suggestion, isUnrequested: true } : null,
        }),
      );
    },
  };
}

export const useChatDraft = ({ subscribe, text }: ChatDraftStore) =>
  useSyncExternalStore(subscribe, text, text);

export const useSentText = (draft: ChatDraftStore) =>
  useStore(draft, (now) => (showsTextBeingSent(now) ? draftTextOf(now) : ''));

/** Re-renders only when one of these flags changes. */
export const useChatDraftFlags = ({ subscribe, hasText, isSlash, isUnrequested }: ChatDraftStore) => ({
  hasText: useSyncExternalStore(subscribe, hasText, hasText),
  isSlash: useSyncExternalStore(subscribe, isSlash, isSlash),
  isUnrequested: useSyncExternalStore(subscribe, isUnrequested, isUnrequested),
});

export const useRewriteStatus = ({ subscribe, rewriteStatus }: ChatDraftStore) =>
  useSyncExternalStore(subscribe, rewriteStatus, rewriteStatus);
