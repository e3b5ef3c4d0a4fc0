import { isRecipeFile, type PendingAttachment } from '@/attachments/data/pendingAttachment';
import {
  countScope,
  makeSelectedProjectKey,
  NO_SCOPE,
  type Scope,
  type SelectedProject,
  withoutFolderDefaults,
} from '@/chat/data/chatScope';
import type { HarnessPreset } from '@/models/data/harnessPresets';
import type { RecipeMessageMetadata } from '@/recipes/data/recipeMessageMetadata';
import type { RecipeSettings } from '@/recipes/stores/pendingRecipe';
import type { RecipeValues } from '@/recipes/stores/recipeInputs';
import {
  type Draft,
  draftTextOf,
  EMPTY_DRAFT,
  type StoredDraft,
  showsTextBeingSent,
  storedDraftOf,
  withoutAppText,
} from './draft';

// The composer's content: a text, and what is sent with it (its "belongings"). For example, a link may bring a prompt
// while the user is writing about two files. Until the prompt has been sent, their text waits in `words.waiting`, and
// the files in `later`.

/** A recipe that will be sent with the next message. What the user types is added to its prompt. */
export type ChosenRecipe = {
  metadata: RecipeMessageMetadata;
  prompt: string;
  /** The recipe's own contexts, whichever chat is open when it is sent. */
  contexts?: SelectedProject[];
  settings?: RecipeSettings;
  /** For the recipe's variables. */
  values?: RecipeValues;
};

/** A skill that the user has selected for the next message. */
export type ArmedSkill = { id: string; name: string };

export const MAX_ARMED_SKILLS = 3;

/** What the user has chosen for a new conversation, even while they are in a stored chat. */
export type NewChat = {
  scope: Scope;
  folderId: string | null;
  /**
   * What the user had written when they left the new conversation. If they send it in another chat, these choices are
   * reset.
   */
  words: string;
};

/** What is sent with a text. */
export type Belongings = {
  attachments: PendingAttachment[];
  recipe: ChosenRecipe | null;
  /** The kind of work that the message asks for. */
  preset: HarnessPreset | null;
  skills: ArmedSkill[];
};

export type NextMessage = Belongings & {
  words: Draft;
  newChat: NewChat;
  /** The belongings of the waiting text (`words.waiting`). */
  later: Belongings;
  /** Those of the composer's belongings that are just being sent. The outbox stores them. */
  beingSent: Belongings;
};

export const NO_BELONGINGS: Belongings = { attachments: [], recipe: null, preset: null, skills: [] };

export const DEFAULT_NEW_CHAT: NewChat = { scope: NO_SCOPE, folderId: null, words: '' };

export const NOTHING_YET: NextMessage = {
  ...NO_BELONGINGS,
  words: EMPTY_DRAFT,
  newChat: DEFAULT_NEW_CHAT,
  later: NO_BELONGINGS,
  beingSent: NO_BELONGINGS,
};

export const hasNoChoices = ({ scope, folderId }: NewChat) => !folderId && countScope(scope) === 0;

export const hasAnythingToSend = ({ words, attachments, recipe }: NextMessage) =>
  withoutAppText(words).userText.trim() !== '' || attachments.length > 0 || recipe !== null;

/** Returns the choices for another folder, without the contexts that came with the previous one. */
export function inFolder({ scope, words }: NewChat, folderId: string | null): NewChat {
  const contexts = withoutFolderDefaults(scope.contexts, scope);
  return { words, folderId, scope: { ...scope, contexts, folderDefaultKeys: [] } };
}

/** Returns the belongings of a message that is being sent, once the composer no longer shows its text. */
export const hiddenInComposer = ({ words, beingSent }: NextMessage) =>
  showsTextBeingSent(words) ? NO_BELONGINGS : beingSent;

type WithId = { id: string };

export const isInList = (list: WithId[], wanted?: WithId) => list.some(({ id }) => id === wanted?.id);

export const without = <Entry extends WithId>(list: Entry[], removed: WithId[]) =>
  list.filter((one) => !isInList(removed, one));

export const union = <Entry extends WithId>(list: Entry[], added: Entry[]) => [
  ...list,
  ...without(added, list),
];

export const filesOfUser = ({ attachments, recipe }: NextMessage) =>
  recipe ? attachments.filter((file) => !isRecipeFile(file)) : attachments;

export const withSkill = (skills: ArmedSkill[], skill: ArmedSkill) =>
  skills.length < MAX_ARMED_SKILLS ? union(skills, [skill]) : skills;

const isSameRecipe = (one: ChosenRecipe | null, other: ChosenRecipe | null) =>
  one !== null && one.metadata === other?.metadata;

/** Returns what `now` still has of `earlier`. */
export const belongingsStillIn = (now: Belongings, earlier: Belongings): Belongings => ({
  attachments: earlier.attachments.filter((file) => isInList(now.attachments, file)),
  recipe: isSameRecipe(now.recipe, earlier.recipe) ? earlier.recipe : null,
  // If the user has replaced the preset, the new one is for the next message. If they have removed it, none is sent.
  preset: now.preset && earlier.preset,
  skills: earlier.skills.filter((skill) => isInList(now.skills, skill)),
});

export const withoutBelongings = (now: Belongings, removed: Belongings): Belongings => ({
  attachments: without(now.attachments, removed.attachments),
  recipe: isSameRecipe(now.recipe, removed.recipe) ? null : now.recipe,
  preset: now.preset?.id === removed.preset?.id ? null : now.preset,
  skills: without(now.skills, removed.skills),
});

/** Adds `returned` to `now`. Its recipe and preset replace others. */
export const withBelongings = (now: Belongings, returned: Belongings): Belongings => ({
  attachments: union(returned.attachments, now.attachments),
  recipe: returned.recipe ?? now.recipe,
  preset: returned.preset ?? now.preset,
  skills: union(returned.skills, now.skills).slice(0, MAX_ARMED_SKILLS),
});

/** Returns the entries of `list` that are also in `now`. For contexts, the id alone isn't enough. */
const entriesStillIn = <Entry extends WithId>(
  list: Entry[],
  now: Entry[],
  keyOf = (entry: Entry) => entry.id,
) => {
  const keys = now.map(keyOf);
  return list.filter((entry) => keys.includes(keyOf(entry)));
};

export const scopeStillIn = (now: Scope, earlier: Scope): Scope => ({
  ...earlier,
  contexts: entriesStillIn(earlier.contexts, now.contexts, makeSelectedProjectKey),
  meetings: entriesStillIn(earlier.meetings, now.meetings),
  people: entriesStillIn(earlier.people, now.people),
});

/** Removes the choices with which a message was sent. */
export const newChatWithout = (now: NewChat, sent: NewChat): NewChat => ({
  words: '',
  folderId: now.folderId === sent.folderId ? null : now.folderId,
  scope: {
    ...now.scope,
    contexts: without(now.scope.contexts, sent.scope.contexts),
    meetings: without(now.scope.meetings, sent.scope.meetings),
    people: without(now.scope.people, sent.scope.people),
  },
});

export const hasNoBelongings = ({ attachments, recipe, preset, skills }: Belongings) =>
  !recipe && !preset && attachments.length + skills.length === 0;

export const onlyRecipe = ({ recipe, attachments }: Belongings): Belongings => ({
  ...NO_BELONGINGS,
  recipe,
  attachments: recipe ? attachments.filter(isRecipeFile) : [],
});

/** Sets the text. When the waiting text returns, so do its belongings, except for a second recipe. */
export function withWords(next: NextMessage, words: Draft): NextMessage {
  // `later` returns with the waiting text. A recipe can wait without a text, until the field is empty.
  const isLaterDue = !words.waiting && (next.words.waiting !== '' || draftTextOf(words).trim() === '');
  if (!isLaterDue || hasNoBelongings(next.later)) return { ...next, words };
  const secondRecipe = next.recipe ? onlyRecipe(next.later) : NO_BELONGINGS;
  const returning = withoutBelongings(next.later, secondRecipe);
  return { ...next, ...withBelongings(next, returning), words, later: secondRecipe };
}

export const withLaterIfDue = (next: NextMessage) => withWords(next, next.words);

const withMovedToLater = (next: NextMessage, aside: Belongings): NextMessage => ({
  ...next,
  ...withoutBelongings(next, aside),
  later: withBelongings(next.later, aside),
});

/** Moves the recipe to `later`, as another message is sent first, such as a link's prompt. Replaces a recipe there. */
export const withRecipeInLater = (next: NextMessage) =>
  next.recipe
    ? withMovedToLater(
        { ...next, later: withoutBelongings(next.later, onlyRecipe(next.later)) },
        onlyRecipe(next),
      )
    : next;

/**
 * Puts an unsent message's belongings back into the composer. What the user has selected since moves to `later`: if
 * file A returns while they have selected B, the composer shows A, and B waits.
 */
export function withReturnedMessage(next: NextMessage, returned: Belongings, newChat?: NewChat): NextMessage {
  const beingSent = belongingsStillIn(next, next.beingSent);
  const forNextMessage = withoutBelongings(withoutBelongings(next, returned), beingSent);
  return {
    ...withMovedToLater({ ...next, ...NO_BELONGINGS }, forNextMessage),
    ...withBelongings(beingSent, returned),
    newChat: newChat && hasNoChoices(next.newChat) ? newChat : next.newChat,
  };
}

export type StoredMessage = StoredDraft & {
  belongings: Belongings;
  later: Belongings;
  newChat: NewChat;
};

export const storedMessageOf = ({
  words,
  newChat,
  later,
  beingSent,
  ...belongings
}: NextMessage): StoredMessage => ({
  ...storedDraftOf(words),
  belongings: withoutBelongings(belongings, beingSent),
  later,
  newChat,
});

export const isEmptyMessage = ({ text, waiting, suggestion, belongings, later, newChat }: StoredMessage) =>
  !(text + waiting + suggestion).trim() &&
  hasNoBelongings(belongings) &&
  hasNoBelongings(later) &&
  hasNoChoices(newChat);
