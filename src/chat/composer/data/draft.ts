/**
 * The text in the composer's field: usually the user's own (`userText`). Above it or in its place may be a text from
 * the app (`appText`).
 */
export type Draft = {
  userText: string;
  appText: AppText | null;
  /** What the user was writing when another text took over the field. It returns once the field is empty. */
  waiting: string;
  /** Texts being sent that the outbox doesn't store, so the draft does. */
  textsBeingSent: string[];
  /** What the user is typing in a voice call's field or the tools' search. After a restart, the composer shows it. */
  textInOtherField: string;
  /** Set if sending this text seems to have failed. */
  earlier: EarlierTry | null;
};

/**
 * An earlier attempt to send a message. Sent again unchanged, it gets the same ids, so that the service stores it only
 * once.
 */
export type EarlierTry = {
  text: string;
  fileIds: string[];
  id: string;
  replyId: string;
  chatId: string | null;
};

type AppText = Suggestion | Rewrite | BeingSent;

/** Shown above the user's text. The app can remove it as long as the user hasn't changed it. */
type Suggestion = {
  is: 'suggestion';
  text: string;
  /** Whether the user did nothing to get it: a link may have brought it. */
  isUnrequested: boolean;
};

/** Shown in place of the user's text. When it is complete, the user can undo it. */
type Rewrite = { is: 'rewrite'; text: string; isDone: boolean; request: AbortController };

/** The field shows the sent text until the user types the next message. */
type BeingSent = { is: 'beingSent'; text: string };

export const EMPTY_DRAFT: Draft = {
  userText: '',
  appText: null,
  waiting: '',
  textsBeingSent: [],
  textInOtherField: '',
  earlier: null,
};

const isBlank = (text: string) => text.trim() === '';
const PARAGRAPH = '\n\n';
export const joinTexts = (...texts: string[]) => texts.filter((text) => !isBlank(text)).join(PARAGRAPH);

export const showsTextBeingSent = ({ userText, appText }: Draft) =>
  appText?.is === 'beingSent' && isBlank(userText);

export function draftTextOf({ userText, appText }: Draft) {
  switch (appText?.is) {
    case 'suggestion':
      return isBlank(userText) ? appText.text : joinTexts(appText.text, userText);
    case 'rewrite':
      return appText.text || userText;
    case 'beingSent':
      return isBlank(userText) ? appText.text : userText;
    case undefined:
      return userText;
  }
}

/** A complete rewrite stays, as the user's text. */
export const withoutAppText = (draft: Draft): Draft => ({
  ...draft,
  userText: draft.appText?.is === 'rewrite' && draft.appText.isDone ? draft.appText.text : draft.userText,
  appText: null,
});

/** Leaves out an incomplete rewrite, and a text that is being sent already. */
export const textToSend = (draft: Draft) =>
  draft.appText?.is === 'suggestion' ? draftTextOf(draft) : withoutAppText(draft).userText;

export function moveToWaiting(draft: Draft): Draft {
  const before = withoutAppText(draft);
  return { ...before, userText: '', waiting: joinTexts(before.waiting, before.userText) };
}

export const fillIfEmpty = (draft: Draft): Draft =>
  isBlank(draftTextOf(draft)) ? { ...draft, userText: draft.waiting, appText: null, waiting: '' } : draft;

/** Returns what a change has inserted into the text: "big " for "a dog" and "a big dog". */
export function insertedIn(before: string, after: string) {
  // "dotted " for "dog" and "dotted dog". The comparison below would return "tted do".
  if (after.endsWith(before)) return after.slice(0, after.length - before.length);
  const shorter = Math.min(before.length, after.length);
  let start = 0;
  while (start < shorter && before[start] === after[start]) start++;
  let end = 0;
  while (end < shorter - start && before.at(-1 - end) === after.at(-1 - end)) end++;
  return after.slice(start, after.length - end);
}

/** A suggestion or rewrite that the user changes becomes their own text. */
export function typeInto(draft: Draft, text: string): Draft {
  const { userText, appText } = draft;
  // If the user types into an unfinished rewrite, their original text waits.
  if (appText?.is === 'rewrite' && appText.text && !appText.isDone)
    return { ...moveToWaiting(draft), userText: text };
  if (appText?.is === 'beingSent') return { ...draft, userText: text };
  // If the user changes only their own text below a suggestion, the app can still remove the suggestion.
  const suggestionPrefix = appText?.is === 'suggestion' && !isBlank(userText) && appText.text + PARAGRAPH;
  if (suggestionPrefix && text.startsWith(suggestionPrefix))
    return { ...draft, userText: text.slice(suggestionPrefix.length) };
  return { ...draft, appText: null, userText: text };
}

export const withSuggestion = (draft: Draft, text: string, isUnrequested = false): Draft => ({
  ...withoutAppText(draft),
  appText: { is: 'suggestion', text, isUnrequested },
});

export type StoredDraft = {
  text: string;
  waiting: string;
  suggestion: string;
  earlier: EarlierTry | null;
};

export const storedDraftOf = (draft: Draft): StoredDraft => ({
  text: joinTexts(...draft.textsBeingSent, withoutAppText(draft).userText, draft.textInOtherField),
  waiting: draft.waiting,
  suggestion: draft.appText?.is === 'suggestion' ? draft.appText.text : '',
  earlier: draft.earlier,
});
