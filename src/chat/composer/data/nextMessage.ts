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
import { type Draft, EMPTY_DRAFT, type KeptDraft, keptOf, showsHanded, textOf, withoutGuest } from './draft';

/** A recipe that was filled in. What the user types is added to its prompt. */
export type WaitingRecipe = {
  metadata: RecipeMessageMetadata;
  prompt: string;
  /** What it draws on, whichever chat is opened before it is sent. */
  contexts?: SelectedProject[];
  settings?: RecipeSettings;
  /** What was written for its variables, which stays under the recipe until this is sent. */
  values?: RecipeValues;
};

export type ArmedSkill = { id: string; name: string };

export const MAX_ARMED_SKILLS = 3;

/** What a conversation is to have that has no chat yet. Within a stored chat, which has its own, it waits. */
export type NewChat = {
  scope: Scope;
  /** Where its chat is made. */
  folderId: string | null;
  /** What had been written for it when its user looked into another chat. Sent there, it takes the choices along. */
  words: string;
};

/** What goes with the words of one message. */
export type Belongings = {
  attachments: PendingAttachment[];
  recipe: WaitingRecipe | null;
  /** The kind of work that it asks for. */
  preset: HarnessPreset | null;
  /** In the order in which they were chosen. */
  skills: ArmedSkill[];
};

/** All that goes with the message that the user is about to send. */
export type NextMessage = Belongings & {
  words: Draft;
  newChat: NewChat;
  /** What belongs to the words that have to wait, and comes back with them. */
  later: Belongings;
  /** What a sender keeps on the device already, though it still shows here. */
  lent: Belongings;
};

export const NO_BELONGINGS: Belongings = { attachments: [], recipe: null, preset: null, skills: [] };

export const PLAIN_CHAT: NewChat = { scope: NO_SCOPE, folderId: null, words: '' };

export const NOTHING_YET: NextMessage = {
  ...NO_BELONGINGS,
  words: EMPTY_DRAFT,
  newChat: PLAIN_CHAT,
  later: NO_BELONGINGS,
  lent: NO_BELONGINGS,
};

export const isPlain = ({ scope, folderId }: NewChat) => !folderId && countScope(scope) === 0;

/** The user has put something into it that can be sent. */
export const isBegun = ({ words, attachments, recipe }: NextMessage) =>
  withoutGuest(words).own.trim() !== '' || attachments.length > 0 || recipe !== null;

/** Its chat is to be made in this folder, and has nothing that another one brought. */
export function inFolder({ scope, words }: NewChat, folderId: string | null): NewChat {
  const contexts = withoutFolderDefaults(scope.contexts, scope);
  return { words, folderId, scope: { ...scope, contexts, folderDefaultKeys: [] } };
}

/** Once its user types on, the conversation shows what is being sent. */
export const shownAsSent = ({ words, lent }: NextMessage) => (showsHanded(words) ? NO_BELONGINGS : lent);

type Known = { id: string };

export const isAmong = (list: Known[], wanted?: Known) => list.some(({ id }) => id === wanted?.id);

export const without = <Entry extends Known>(list: Entry[], removed: Known[]) =>
  list.filter((one) => !isAmong(removed, one));

/** Those that are there already stay as they are. */
export const joined = <Entry extends Known>(list: Entry[], added: Entry[]) => [
  ...list,
  ...without(added, list),
];

/** Without the files of a recipe that still waits to be sent. */
export const filesOfUser = ({ attachments, recipe }: NextMessage) =>
  recipe ? attachments.filter((file) => !isRecipeFile(file)) : attachments;

export const withSkill = (skills: ArmedSkill[], skill: ArmedSkill) =>
  skills.length < MAX_ARMED_SKILLS ? joined(skills, [skill]) : skills;

const isSame = (one: WaitingRecipe | null, other: WaitingRecipe | null) =>
  one !== null && one.metadata === other?.metadata;

/** What its user hasn't taken out meanwhile. Another kind of work belongs to the words that come next. */
export const stillThere = (now: Belongings, meant: Belongings): Belongings => ({
  attachments: meant.attachments.filter((file) => isAmong(now.attachments, file)),
  recipe: isSame(now.recipe, meant.recipe) ? meant.recipe : null,
  preset: now.preset && meant.preset,
  skills: meant.skills.filter((skill) => isAmong(now.skills, skill)),
});

/** What has come since waits for the message after. */
export const takenOut = (now: Belongings, sent: Belongings): Belongings => ({
  attachments: without(now.attachments, sent.attachments),
  recipe: isSame(now.recipe, sent.recipe) ? null : now.recipe,
  preset: now.preset?.id === sent.preset?.id ? null : now.preset,
  skills: without(now.skills, sent.skills),
});

/** Beside what has come since. */
export const givenBack = (now: Belongings, returned: Belongings): Belongings => ({
  attachments: joined(returned.attachments, now.attachments),
  recipe: returned.recipe ?? now.recipe,
  preset: returned.preset ?? now.preset,
  skills: joined(returned.skills, now.skills).slice(0, MAX_ARMED_SKILLS),
});

/** A context of the user and one of the community may have the same id. */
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

/** Its message has taken along what was chosen by then. */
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

/** With the files that it has brought. */
export const recipeIn = ({ recipe, attachments }: Belongings): Belongings => ({
  ...NO_BELONGINGS,
  recipe,
  attachments: recipe ? attachments.filter(isRecipeFile) : [],
});

/** The field holds other words. Those that had to wait bring along what belongs to them, but one recipe goes at a time. */
export function withWords(next: NextMessage, words: Draft): NextMessage {
  const isTheirTurn = !words.waiting && (next.words.waiting !== '' || textOf(words).trim() === '');
  if (!isTheirTurn || isNone(next.later)) return { ...next, words };
  const later = next.recipe ? recipeIn(next.later) : NO_BELONGINGS;
  return { ...next, ...givenBack(next, takenOut(next.later, later)), words, later };
}

/** What stood before what had to wait is gone. */
export const withNextInTurn = (next: NextMessage) => withWords(next, next.words);

const withAside = (next: NextMessage, aside: Belongings): NextMessage => ({
  ...next,
  ...takenOut(next, aside),
  later: givenBack(next.later, aside),
});

/** A prompt from elsewhere, or another recipe, takes its place, and it comes back after that. Only one can wait. */
export const withRecipeAside = (next: NextMessage) =>
  next.recipe
    ? withAside({ ...next, later: takenOut(next.later, recipeIn(next.later)) }, recipeIn(next))
    : next;

/**
 * A message that never left is in the composer again. What stands there waits until it is sent, but for what a sender is
 * about to take.
 */
export function withReturned(next: NextMessage, returned: Belongings, newChat?: NewChat): NextMessage {
  const lent = stillThere(next, next.lent);
  const free = withAside({ ...next, ...NO_BELONGINGS }, takenOut(takenOut(next, returned), lent));
  return {
    ...free,
    ...givenBack(lent, returned),
    newChat: newChat && isPlain(next.newChat) ? newChat : next.newChat,
  };
}

/** What the device keeps of it. */
export type KeptMessage = KeptDraft & {
  belongings: Belongings;
  later: Belongings;
  newChat: NewChat;
};

export const keptMessageOf = ({ words, newChat, later, lent, ...belongings }: NextMessage): KeptMessage => ({
  ...keptOf(words),
  belongings: takenOut(belongings, lent),
  later,
  newChat,
});

export const isNothing = ({ text, waiting, suggestion, belongings, later, newChat }: KeptMessage) =>
  !(text + waiting + suggestion).trim() && isNone(belongings) && isNone(later) && isPlain(newChat);
