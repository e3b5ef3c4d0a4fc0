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
  EMPTY_DRAFT,
  type KeptDraft,
  keptOf,
  showsTextBeingSent,
  textOf,
  withoutGuest,
} from './draft';

/** A recipe that was filled in and will be sent with the next message. What the user types is added to its prompt. */
export type WaitingRecipe = {
  metadata: RecipeMessageMetadata;
  prompt: string;
  /** The contexts that the recipe uses, whichever chat is open when it is sent. */
  contexts?: SelectedProject[];
  settings?: RecipeSettings;
  /** What the user entered for the recipe's variables. The recipe's form keeps it until the message is sent. */
  values?: RecipeValues;
};

export type ArmedSkill = { id: string; name: string };

export const MAX_ARMED_SKILLS = 3;

/**
 * What the user has chosen for a new conversation, which has no chat yet. While they are in a stored chat, which has
 * its own settings, these choices wait.
 */
export type NewChat = {
  scope: Scope;
  /** The folder in which the chat will be created. */
  folderId: string | null;
  /**
   * What the user was writing for the new conversation when they opened another chat. If they send this text there, the
   * choices are reset.
   */
  words: string;
};

/** What the user has added to the text of one message. Drafts on the device store this as `belongings`. */
export type Belongings = {
  attachments: PendingAttachment[];
  recipe: WaitingRecipe | null;
  /** The kind of work that the message asks for. */
  preset: HarnessPreset | null;
  /** In the order in which they were chosen. */
  skills: ArmedSkill[];
};

/** Everything that will be sent with the message that the user is writing. */
export type NextMessage = Belongings & {
  words: Draft;
  newChat: NewChat;
  /** What belongs to the waiting text (`words.waiting`). It returns together with that. */
  later: Belongings;
  /** What belongs to a message that is being sent. It still shows in the composer, but the outbox has it. */
  beingSent: Belongings;
};

export const NO_BELONGINGS: Belongings = { attachments: [], recipe: null, preset: null, skills: [] };

export const PLAIN_CHAT: NewChat = { scope: NO_SCOPE, folderId: null, words: '' };

export const NOTHING_YET: NextMessage = {
  ...NO_BELONGINGS,
  words: EMPTY_DRAFT,
  newChat: PLAIN_CHAT,
  later: NO_BELONGINGS,
  beingSent: NO_BELONGINGS,
};

export const isPlain = ({ scope, folderId }: NewChat) => !folderId && countScope(scope) === 0;

/** Whether the user has added anything that can be sent. */
export const isBegun = ({ words, attachments, recipe }: NextMessage) =>
  withoutGuest(words).own.trim() !== '' || attachments.length > 0 || recipe !== null;

/** Returns the choices for a chat in another folder, without the contexts that came with the previous one. */
export function inFolder({ scope, words }: NewChat, folderId: string | null): NewChat {
  const contexts = withoutFolderDefaults(scope.contexts, scope);
  return { words, folderId, scope: { ...scope, contexts, folderDefaultKeys: [] } };
}

/**
 * Returns what the composer hides, because the conversation already shows it. That is nothing until the user types on.
 */
export const shownAsSent = ({ words, beingSent }: NextMessage) =>
  showsTextBeingSent(words) ? NO_BELONGINGS : beingSent;

type Known = { id: string };

export const isAmong = (list: Known[], wanted?: Known) => list.some(({ id }) => id === wanted?.id);

export const without = <Entry extends Known>(list: Entry[], removed: Known[]) =>
  list.filter((one) => !isAmong(removed, one));

/** Adds entries to a list. Entries that it already has stay as they are. */
export const joined = <Entry extends Known>(list: Entry[], added: Entry[]) => [
  ...list,
  ...without(added, list),
];

/** Returns the files that the user has attached, without those of a recipe. */
export const filesOfUser = ({ attachments, recipe }: NextMessage) =>
  recipe ? attachments.filter((file) => !isRecipeFile(file)) : attachments;

export const withSkill = (skills: ArmedSkill[], skill: ArmedSkill) =>
  skills.length < MAX_ARMED_SKILLS ? joined(skills, [skill]) : skills;

const isSame = (one: WaitingRecipe | null, other: WaitingRecipe | null) =>
  one !== null && one.metadata === other?.metadata;

/**
 * Returns the part of `meant` that the user hasn't removed since. A preset that they have selected meanwhile is for
 * their next message, so `meant` keeps its own.
 */
export const stillThere = (now: Belongings, meant: Belongings): Belongings => ({
  attachments: meant.attachments.filter((file) => isAmong(now.attachments, file)),
  recipe: isSame(now.recipe, meant.recipe) ? meant.recipe : null,
  preset: now.preset && meant.preset,
  skills: meant.skills.filter((skill) => isAmong(now.skills, skill)),
});

/** Returns `now` without what was sent. What the user has added since stays for the next message. */
export const takenOut = (now: Belongings, sent: Belongings): Belongings => ({
  attachments: without(now.attachments, sent.attachments),
  recipe: isSame(now.recipe, sent.recipe) ? null : now.recipe,
  preset: now.preset?.id === sent.preset?.id ? null : now.preset,
  skills: without(now.skills, sent.skills),
});

/** Puts back what was returned, next to what the user has added since. */
export const givenBack = (now: Belongings, returned: Belongings): Belongings => ({
  attachments: joined(returned.attachments, now.attachments),
  recipe: returned.recipe ?? now.recipe,
  preset: returned.preset ?? now.preset,
  skills: joined(returned.skills, now.skills).slice(0, MAX_ARMED_SKILLS),
});

/** Compares by key, because a context of the user and one of the community may have the same id. */
const stillIn = <Entry extends Known>(list: Entry[], now: Entry[], keyOf = (entry: Entry) => entry.id) => {
  const keys = now.map(keyOf);
  return list.filter((entry) => keys.includes(keyOf(entry)));
};

export const scopeStillThere = (now: Scope, meant: Scope): Scope => ({
  ...meant,
  contexts: stillIn(meant.contexts, now.contexts, makeSelectedProjectKey),
  meetings: stillIn(meant.meetings, now.meetings),
  people: stillIn(meant.people, now.people),
});

/** Removes the choices with which a message was sent. Later ones stay. */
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

export const isNone = ({ attachments, recipe, preset, skills }: Belongings) =>
  !recipe && !preset && attachments.length + skills.length === 0;

/** Returns only the recipe, with its files. */
export const recipeIn = ({ recipe, attachments }: Belongings): Belongings => ({
  ...NO_BELONGINGS,
  recipe,
  attachments: recipe ? attachments.filter(isRecipeFile) : [],
});

/**
 * Sets the text. When the waiting text returns, what belongs to it returns too. Only its recipe goes on waiting if
 * there is another one already.
 */
export function withWords(next: NextMessage, words: Draft): NextMessage {
  const isTheirTurn = !words.waiting && (next.words.waiting !== '' || textOf(words).trim() === '');
  if (!isTheirTurn || isNone(next.later)) return { ...next, words };
  const later = next.recipe ? recipeIn(next.later) : NO_BELONGINGS;
  return { ...next, ...givenBack(next, takenOut(next.later, later)), words, later };
}

/** Brings back what was waiting, if the message that it waited for is gone. */
export const withNextInTurn = (next: NextMessage) => withWords(next, next.words);

const withAside = (next: NextMessage, aside: Belongings): NextMessage => ({
  ...next,
  ...takenOut(next, aside),
  later: givenBack(next.later, aside),
});

/**
 * Sets the recipe aside for a prompt from elsewhere or for another recipe. It returns after that. Only one can wait.
 */
export const withRecipeAside = (next: NextMessage) =>
  next.recipe
    ? withAside({ ...next, later: takenOut(next.later, recipeIn(next.later)) }, recipeIn(next))
    : next;

/**
 * Puts a message that wasn't sent back into the composer. What is there waits until that is sent, except for what is
 * just being sent.
 */
export function withReturned(next: NextMessage, returned: Belongings, newChat?: NewChat): NextMessage {
  const beingSent = stillThere(next, next.beingSent);
  const free = withAside({ ...next, ...NO_BELONGINGS }, takenOut(takenOut(next, returned), beingSent));
  return {
    ...free,
    ...givenBack(beingSent, returned),
    newChat: newChat && isPlain(next.newChat) ? newChat : next.newChat,
  };
}

/** The part of the message that is stored on the device. */
export type KeptMessage = KeptDraft & {
  belongings: Belongings;
  later: Belongings;
  newChat: NewChat;
};

export const keptMessageOf = ({
  words,
  newChat,
  later,
  beingSent,
  ...belongings
}: NextMessage): KeptMessage => ({
  ...keptOf(words),
  belongings: takenOut(belongings, beingSent),
  later,
  newChat,
});

export const isNothing = ({ text, waiting, suggestion, belongings, later, newChat }: KeptMessage) =>
  !(text + waiting + suggestion).trim() && isNone(belongings) && isNone(later) && isPlain(newChat);
