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
  withAdded,
  withMessage,
  withoutAppText,
  withSuggestion,
  withWaiting,
} from '../data/draft';
import {
  type Belongings,
  belongingsStillIn,
  hasNoChoices,
  NO_BELONGINGS,
  withBelongings,
  withoutBelongings,
} from '../data/nextMessage';
import { beginsWithCommand } from '../data/textTriggers';

export type ChatDraftStore = ReturnType<typeof createChatDraftStore>;

/** A message taken out of the draft to be sent. The sender then calls one of the two functions. */
export type TextBeingSent = {
  text: string;
  /** An earlier attempt to send exactly this text. */
  earlier: EarlierTry | null;
  /** For a message that was sent, or that is shown elsewhere now. Returns what the user hasn't removed meanwhile. */
  removeFromField: () => Belongings;
  returnToField: () => void;
};

type SendOptions = { isStoredElsewhere?: boolean; belongings?: Belongings };

/**
 * How long after the user's last change a waiting text returns to the empty field. Without this delay, a held backspace
 * key would delete that too.
 */
const EMPTY_FOR_MS = 800;

/**
 * Owns the text of the composer's field, and puts whole messages into the composer or takes them out. Other fields,
 * such as a voice call's, have only a text.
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
  /** The text with which the user has last left a chat, and the chat in which it was written. Empty if unknown. */
  let leftText: { text: string; chatId: string | null } = { text: '', chatId: null };
  let openChatId: string | null = null;

  function changeByTyping(next: Draft) {
    isTyping = true;
    change(next);
    isTyping = false;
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
      hasTyped = true;
      // The user may type the same text again in another chat.
      leftText.text = '';
      changeByTyping(typeInto(state.snapshot(), typed));
      fillSoon();
    },

    /** For listeners: whether the draft is changing because the user types, or with each word of a rewrite. */
    isTyping: () => isTyping,
    hasTyped: () => hasTyped,

    /** The composer keeps its text when the user opens another chat. A restored text may be from any chat. */
    noteChatChange(from: string | null, to: string | null) {
      if (hasTyped && text() !== leftText.text) leftText = { text: text(), chatId: from };
      openChatId = to;
    },
    /** Whether the text was written in another chat, and is unchanged since. */
    isFromOtherChat: () => text() !== '' && text() === leftText.text && openChatId !== leftText.chatId,

    suggest: (suggestion: string) => change(withSuggestion(state.snapshot(), suggestion)),
    dropSuggestion() {
      if (state.snapshot().appText?.is === 'suggestion')
        change(fillIfEmpty(withoutAppText(state.snapshot())));
    },
    /** The user's own message returns once the field is empty. */
    showPrompt: (prompt: string, isUnrequested = true) =>
      change(withSuggestion(moveToWaiting(state.snapshot()), prompt, isUnrequested)),
    /** For a message that is edited or wasn't sent. What the user was writing returns once the field is empty. */
    putBack: (message: string, belongings = NO_BELONGINGS, earlier: EarlierTry | null = null) =>
      change(withMessage(state.snapshot(), message, belongings, earlier)),
    prepend(returned: string) {
      const { userText, ...others } = withoutAppText(state.snapshot());
      if (returned) change({ ...others, userText: joinTexts(returned, userText) });
    },

    /** Empties the field and returns the user's text, but not a text that is being sent. */
    takeOut() {
      const now = state.snapshot();
      const written = joinTexts(textToSend(now), now.waiting);
      const appText = now.appText?.is === 'beingSent' ? now.appText : null;
      if (written) change({ ...now, userText: '', appText, waiting: '', earlier: null });
      return written;
    },
    /** For a voice call's field or the tools' search. After a restart, the text is in this field. */
    storeTextInOtherField(textInOtherField: string) {
      const now = state.snapshot();
      if (now.textInOtherField !== textInOtherField) changeByTyping({ ...now, textInOtherField });
    },

    /**
     * Takes the text out of the draft, with `belongings`. Until the caller reports the result, the composer shows them,
     * and the device stores the text unless `isStoredElsewhere`.
     */
    beginSending({ isStoredElsewhere = false, belongings }: SendOptions = {}): TextBeingSent {
      const before = state.snapshot();
      const sentText = textToSend(before);
      const earlier = before.earlier?.text === sentText ? before.earlier : null;
      const appText = { is: 'beingSent' as const, text: sentText };
      const textsBeingSent = isStoredElsewhere ? before.textsBeingSent : [...before.textsBeingSent, sentText];
      const beingSent = belongings ?? before.beingSent;
      change({ ...before, userText: '', appText, textsBeingSent, beingSent, earlier: null });

      /** What `removeFromField` has taken out. If sending fails after that, it returns with the text. */
      let taken = NO_BELONGINGS;
      // A text that is sent alone changes nothing for another message that is being sent.
      const noneBeingSent = belongings && { beingSent: NO_BELONGINGS };
      function endSending() {
        const now = state.snapshot();
        // The user may have sent the same text twice, so only remove one.
        const position = isStoredElsewhere ? -1 : now.textsBeingSent.indexOf(sentText);
        const textsBeingSent = now.textsBeingSent.filter((_, index) => index !== position);
        const isShown = now.appText === appText;
        return { isShown, now: { ...now, textsBeingSent, appText: isShown ? null : now.appText } };
      }
      return {
        text: sentText,
        earlier,
        removeFromField() {
          const { now } = endSending();
          if (belongings) taken = belongingsStillIn(now, now.beingSent);
          change(fillIfEmpty({ ...now, ...withoutBelongings(now, taken), ...noneBeingSent }));
          return taken;
        },
        returnToField() {
          const { isShown, now } = endSending();
          // What the user has typed meanwhile stays below the text.
          const text = joinTexts(sentText, isShown ? now.userText : '');
          const before = isShown ? { ...now, userText: text } : now;
          change({ ...withMessage(before, text, taken, earlier), ...noneBeingSent });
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
        changeByTyping({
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

    /** If the composer is in use, the stored message waits until the field is empty. */
    restore({ text, suggestion, belongings, newChat, ...stored }: StoredDraft, isInUse: boolean) {
      const now = state.snapshot();
      const before = { ...now, newChat: hasNoChoices(now.newChat) ? newChat : now.newChat };
      if (isInUse) {
        const waiting = joinTexts(text === draftTextOf(now) ? '' : text, stored.waiting);
        const later = withBelongings(stored.later, withoutBelongings(belongings, now));
        return change(withWaiting(before, waiting, later));
      }
      const restored = fillIfEmpty({
        ...withWaiting(before, stored.waiting, stored.later),
        ...belongings,
        userText: text,
        earlier: stored.earlier,
        appText: suggestion ? { is: 'suggestion', text: suggestion, isUnrequested: true } : null,
      });
      // The user may have chosen files or a recipe meanwhile.
      change(withAdded(restored, now));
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
