import {
  type Belongings,
  belongingsStillIn,
  DEFAULT_NEW_CHAT,
  hasNoBelongings,
  hasNoChoices,
  type NewChat,
  NO_BELONGINGS,
  onlyRecipe,
  withBelongings,
  withoutBelongings,
} from './nextMessage';

/**
 * The message in the composer: a text, and what is sent with it (its "belongings"). The text is usually the user's own
 * (`userText`). Above it or in its place may be a text from the app (`appText`).
 *
 * Another message may take over the composer. For example, a link may bring a prompt while the user is writing about
 * two files. Until the prompt has been sent, the user's text is in `waiting`, and the files are in `later`.
 * `moveToWaiting` and `fillIfEmpty` move both.
 */
export type Draft = Belongings & {
  userText: string;
  appText: AppText | null;
  waiting: string;
  /** The waiting text's belongings. A recipe can also wait alone. */
  later: Belongings;
  /** Texts being sent that the outbox doesn't store, so the draft does. */
  textsBeingSent: string[];
  /** Those of the composer's belongings that are just being sent. The outbox stores them. */
  beingSent: Belongings;
  /** What the user is typing in a voice call's field or the tools' search. After a restart, the composer shows it. */
  textInOtherField: string;
  /** Set if sending this text seems to have failed. */
  earlier: EarlierTry | null;
  newChat: NewChat;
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
  ...NO_BELONGINGS,
  userText: '',
  appText: null,
  waiting: '',
  later: NO_BELONGINGS,
  textsBeingSent: [],
  beingSent: NO_BELONGINGS,
  textInOtherField: '',
  earlier: null,
  newChat: DEFAULT_NEW_CHAT,
};

const isBlank = (text: string) => text.trim() === '';
const PARAGRAPH = '\n\n';
export const joinTexts = (...texts: string[]) => texts.filter((text) => !isBlank(text)).join(PARAGRAPH);

export const showsTextBeingSent = ({ userText, appText }: Draft) =>
  appText?.is === 'beingSent' && isBlank(userText);

/** Returns the belongings of a message that is being sent, once the composer no longer shows its text. */
export const hiddenInComposer = (draft: Draft) =>
  showsTextBeingSent(draft) ? NO_BELONGINGS : draft.beingSent;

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

export const hasAnythingToSend = (draft: Draft) =>
  !isBlank(withoutAppText(draft).userText) || draft.attachments.length > 0 || draft.recipe !== null;

/** Adds a message to the waiting one. */
export const withWaiting = (draft: Draft, text: string, belongings: Belongings): Draft => ({
  ...draft,
  waiting: joinTexts(draft.waiting, text),
  later: withBelongings(draft.later, belongings),
});

/** Makes room for another message. What is just being sent stays. */
export function moveToWaiting(draft: Draft): Draft {
  const before = withoutAppText(draft);
  const beingSent = belongingsStillIn(before, before.beingSent);
  const others = withoutBelongings(before, beingSent);
  return { ...withWaiting(before, before.userText, others), ...beingSent, userText: '' };
}

/** If the field is empty, the waiting message returns. A second recipe goes on waiting. */
export function fillIfEmpty(draft: Draft): Draft {
  const { waiting, later } = draft;
  if (!isBlank(draftTextOf(draft)) || (!waiting && hasNoBelongings(later))) return draft;
  const secondRecipe = draft.recipe ? onlyRecipe(later) : NO_BELONGINGS;
  const returning = withBelongings(draft, withoutBelongings(later, secondRecipe));
  return { ...draft, ...returning, userText: waiting, waiting: '', later: secondRecipe };
}

/** Adds to what is sent with the composer's text. Another recipe that was selected before waits. */
export function withAdded(draft: Draft, added: Belongings): Draft {
  const isOtherRecipe = added.recipe && added.recipe.metadata.id !== draft.recipe?.metadata.id;
  const waiting = isOtherRecipe ? onlyRecipe(draft) : NO_BELONGINGS;
  const rest = withoutBelongings(draft, waiting);
  return { ...withWaiting(draft, '', waiting), ...withBelongings(rest, added) };
}

/**
 * Puts a message into the composer. What the user was writing waits, unless it is the same text or the message has
 * none: then the composer keeps its files.
 */
export function withMessage(draft: Draft, text: string, belongings: Belongings, earlier: EarlierTry | null) {
  if (isBlank(text)) return withAdded(draft, belongings);
  const before = withoutAppText(draft);
  const free = before.userText === text ? before : moveToWaiting(before);
  return { ...withAdded(free, belongings), userText: text, earlier };
}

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
    return { ...withWaiting(draft, userText, NO_BELONGINGS), appText: null, userText: text };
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

export type StoredDraft = Pick<Draft, 'waiting' | 'later' | 'earlier' | 'newChat'> & {
  text: string;
  suggestion: string;
  belongings: Belongings;
};

export const storedDraftOf = (draft: Draft): StoredDraft => ({
  text: joinTexts(...draft.textsBeingSent, withoutAppText(draft).userText, draft.textInOtherField),
  waiting: draft.waiting,
  suggestion: draft.appText?.is === 'suggestion' ? draft.appText.text : '',
  earlier: draft.earlier,
  belongings: withoutBelongings(draft, draft.beingSent),
  later: draft.later,
  newChat: draft.newChat,
});

export const isEmptyDraft = ({ text, waiting, suggestion, belongings, later, newChat }: StoredDraft) =>
  isBlank(text + waiting + suggestion) &&
  hasNoBelongings(belongings) &&
  hasNoBelongings(later) &&
  hasNoChoices(newChat);
