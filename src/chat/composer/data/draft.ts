/**
 * The text in the composer's field, and who wrote it. Usually that is the user (`own`). The app can put another text
 * (`guest`) above the user's or in its place: a suggestion, a rewrite, or a message that is being sent.
 */
export type Draft = {
  own: string;
  guest: Guest | null;
  /** What the user was writing when another text took over the field. It returns once the field is empty. */
  waiting: string;
  /** Texts that are being sent, and that only this draft stores on the device. */
  onTheirWay: string[];
  /** A copy of the text in a voice call's field or in the tools' search. After a restart, the composer shows it. */
  otherField: string;
  /** Set if the text returned to the field because sending it seems to have failed. */
  earlier: EarlierTry | null;
};

/**
 * An earlier attempt to send a message. If it is sent again unchanged, it gets the same ids, so that the service stores
 * it only once.
 */
export type EarlierTry = {
  text: string;
  fileIds: string[];
  id: string;
  replyId: string;
  chatId: string | null;
};

type Guest = Suggestion | Rewrite | BeingSent;

/** A text from the app, above the user's. The app can remove it as long as the user hasn't changed it. */
type Suggestion = {
  is: 'suggestion';
  text: string;
  /** Whether the user did nothing to get it: a link may have brought it. */
  isUnasked: boolean;
};

/** A rewrite of the user's text, shown in its place. When it is complete, the user can undo it. */
type Rewrite = { is: 'rewrite'; text: string; isDone: boolean; request: AbortController };

/** A text that is being sent. The field shows it until the user types the next message. */
type BeingSent = { is: 'beingSent'; text: string };

export const EMPTY_DRAFT: Draft = {
  own: '',
  guest: null,
  waiting: '',
  onTheirWay: [],
  otherField: '',
  earlier: null,
};

const isBlank = (text: string) => text.trim() === '';
const PARAGRAPH = '\n\n';
export const joinTexts = (...texts: string[]) => texts.filter((text) => !isBlank(text)).join(PARAGRAPH);

export const showsTextBeingSent = ({ own, guest }: Draft) => guest?.is === 'beingSent' && isBlank(own);

export function textOf({ own, guest }: Draft) {
  switch (guest?.is) {
    case 'suggestion':
      return isBlank(own) ? guest.text : joinTexts(guest.text, own);
    case 'rewrite':
      return guest.text || own;
    case 'beingSent':
      return isBlank(own) ? guest.text : own;
    case undefined:
      return own;
  }
}

/** Returns the draft with the user's text only, which includes a complete rewrite. */
export const withoutGuest = (draft: Draft): Draft => ({
  ...draft,
  own: draft.guest?.is === 'rewrite' && draft.guest.isDone ? draft.guest.text : draft.own,
  guest: null,
});

/** Returns the text to send. An incomplete rewrite isn't included, nor a text that is being sent already. */
export const textToSend = (draft: Draft) =>
  draft.guest?.is === 'suggestion' ? textOf(draft) : withoutGuest(draft).own;

/** Moves the user's text to `waiting`, to make space for another text. */
export function moveToWaiting(draft: Draft): Draft {
  const before = withoutGuest(draft);
  return { ...before, own: '', waiting: joinTexts(before.waiting, before.own) };
}

/** Puts the waiting text into an empty field. */
export const fillIfEmpty = (draft: Draft): Draft =>
  isBlank(textOf(draft)) ? { ...draft, own: draft.waiting, guest: null, waiting: '' } : draft;

/** Returns what a change has inserted into the text: "big " for "a dog" and "a big dog". */
export function insertedIn(before: string, after: string) {
  if (after.endsWith(before)) return after.slice(0, after.length - before.length);
  const shorter = Math.min(before.length, after.length);
  let start = 0;
  while (start < shorter && before[start] === after[start]) start++;
  let end = 0;
  while (end < shorter - start && before.at(-1 - end) === after.at(-1 - end)) end++;
  return after.slice(start, after.length - end);
}

/** Applies what the user has typed. A suggestion or rewrite that they change becomes their own text. */
export function typeInto(draft: Draft, text: string): Draft {
  const { own, guest } = draft;
  if (guest?.is === 'rewrite' && guest.text && !guest.isDone) return { ...moveToWaiting(draft), own: text };
  if (guest?.is === 'beingSent') return { ...draft, own: text };
  const suggestionPrefix = guest?.is === 'suggestion' && !isBlank(own) && guest.text + PARAGRAPH;
  if (suggestionPrefix && text.startsWith(suggestionPrefix))
    return { ...draft, own: text.slice(suggestionPrefix.length) };
  return { ...draft, guest: null, own: text };
}

export const withSuggestion = (draft: Draft, text: string, isUnasked = false): Draft => ({
  ...withoutGuest(draft),
  guest: { is: 'suggestion', text, isUnasked },
});

/** The part of a draft that is stored on the device. */
export type KeptDraft = {
  text: string;
  waiting: string;
  suggestion: string;
  earlier: EarlierTry | null;
};

export const keptOf = (draft: Draft): KeptDraft => ({
  text: joinTexts(...draft.onTheirWay, withoutGuest(draft).own, draft.otherField),
  waiting: draft.waiting,
  suggestion: draft.guest?.is === 'suggestion' ? draft.guest.text : '',
  earlier: draft.earlier,
});
