/** The text of a composer's field, and whose it is. */
export type Draft = {
  /** What the user has written for their next message. */
  own: string;
  /** What somebody else has put into the field, above the user's words or in their place. */
  guest: Guest | null;
  /** What the user was writing when another text took the field. It comes back once the field is empty. */
  waiting: string;
  /** What senders have taken and keep nowhere on the device. */
  onTheirWay: string[];
  /** What the user is writing in a field that keeps nothing on the device: that of a voice call, or of the tools. */
  elsewhere: string;
  /** What has come back into the field without having reached the service, as far as anybody knows. */
  earlier: EarlierTry | null;
};

/** Sent again unchanged, a message has the same ids: should it have arrived after all, the service keeps it once. */
export type EarlierTry = {
  text: string;
  fileIds: string[];
  id: string;
  replyId: string;
  chatId: string | null;
};

type Guest = Suggestion | Rewrite | Handed;

/** Words of the app, above the user's own. Untouched, they may go again without a trace. */
type Suggestion = {
  is: 'suggestion';
  text: string;
  /** No press here has asked for them: a link may have brought them. */
  isUnasked: boolean;
};

/** Shown in place of the user's words. Once it is done, they can have those back for a while. */
type Rewrite = { is: 'rewrite'; text: string; isDone: boolean; request: AbortController };

/** A sender has it, and the field still shows it, until something is typed: that is the next message. */
type Handed = { is: 'handed'; text: string };

export const EMPTY_DRAFT: Draft = {
  own: '',
  guest: null,
  waiting: '',
  onTheirWay: [],
  elsewhere: '',
  earlier: null,
};

const isBlank = (text: string) => text.trim() === '';
const PARAGRAPH = '\n\n';
export const joinTexts = (...texts: string[]) => texts.filter((text) => !isBlank(text)).join(PARAGRAPH);

/** The field goes on showing what a sender has. */
export const showsHanded = ({ own, guest }: Draft) => guest?.is === 'handed' && isBlank(own);

/** What the field shows. */
export function textOf({ own, guest }: Draft) {
  switch (guest?.is) {
    case 'suggestion':
      return isBlank(own) ? guest.text : joinTexts(guest.text, own);
    case 'rewrite':
      return guest.text || own;
    case 'handed':
      return isBlank(own) ? guest.text : own;
    case undefined:
      return own;
  }
}

/** Leaves the user's words alone in the field. A rewrite that is done has become theirs, half of one never does. */
export const withoutGuest = (draft: Draft): Draft => ({
  ...draft,
  own: draft.guest?.is === 'rewrite' && draft.guest.isDone ? draft.guest.text : draft.own,
  guest: null,
});

/** What a sender gets: all that the field shows, but neither half a rewrite nor what another sender has. */
export const messageIn = (draft: Draft) =>
  draft.guest?.is === 'suggestion' ? textOf(draft) : withoutGuest(draft).own;

/** The user's words give way to a text that is to stand alone. */
export function makeWay(draft: Draft): Draft {
  const before = withoutGuest(draft);
  return { ...before, own: '', waiting: joinTexts(before.waiting, before.own) };
}

/** What had to wait follows into an empty field. */
export const fillEmpty = (draft: Draft): Draft =>
  isBlank(textOf(draft)) ? { ...draft, own: draft.waiting, guest: null, waiting: '' } : draft;

/** What a change of the field has put into it. */
export function insertedIn(before: string, after: string) {
  if (after.endsWith(before)) return after.slice(0, after.length - before.length);
  const shorter = Math.min(before.length, after.length);
  let start = 0;
  while (start < shorter && before[start] === after[start]) start++;
  let end = 0;
  while (end < shorter - start && before.at(-1 - end) === after.at(-1 - end)) end++;
  return after.slice(start, after.length - end);
}

/** The user has changed the field. What they have changed of a guest's text is their own from then on. */
export function typeInto(draft: Draft, text: string): Draft {
  const { own, guest } = draft;
  if (guest?.is === 'rewrite' && guest.text && !guest.isDone) return { ...makeWay(draft), own: text };
  if (guest?.is === 'handed') return { ...draft, own: text };
  const untouched = guest?.is === 'suggestion' && !isBlank(own) && guest.text + PARAGRAPH;
  if (untouched && text.startsWith(untouched)) return { ...draft, own: text.slice(untouched.length) };
  return { ...draft, guest: null, own: text };
}

export const suggestIn = (draft: Draft, text: string, isUnasked = false): Draft => ({
  ...withoutGuest(draft),
  guest: { is: 'suggestion', text, isUnasked },
});

/** What the device keeps of a draft. */
export type KeptDraft = {
  text: string;
  waiting: string;
  suggestion: string;
  earlier: EarlierTry | null;
};

export const keptOf = (draft: Draft): KeptDraft => ({
  text: joinTexts(...draft.onTheirWay, withoutGuest(draft).own, draft.elsewhere),
  waiting: draft.waiting,
  suggestion: draft.guest?.is === 'suggestion' ? draft.guest.text : '',
  earlier: draft.earlier,
});
