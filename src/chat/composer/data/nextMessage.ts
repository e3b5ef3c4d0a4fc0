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

// What a message can have besides its text (its "belongings"), and the choices for a new chat.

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

export const NO_BELONGINGS: Belongings = { attachments: [], recipe: null, preset: null, skills: [] };

export const DEFAULT_NEW_CHAT: NewChat = { scope: NO_SCOPE, folderId: null, words: '' };

export const hasNoChoices = ({ scope, folderId }: NewChat) => !folderId && countScope(scope) === 0;

/** Returns the choices for another folder, without the contexts that came with the previous one. */
export function inFolder({ scope, words }: NewChat, folderId: string | null): NewChat {
  const contexts = withoutFolderDefaults(scope.contexts, scope);
  return { words, folderId, scope: { ...scope, contexts, folderDefaultKeys: [] } };
}

type WithId = { id: string };

export const isInList = (list: WithId[], wanted?: WithId) => list.some(({ id }) => id === wanted?.id);

export const without = <Entry extends WithId>(list: Entry[], removed: WithId[]) =>
  list.filter((one) => !isInList(removed, one));

export const union = <Entry extends WithId>(list: Entry[], added: Entry[]) => [
  ...list,
  ...without(added, list),
];

export const filesOfUser = ({ attachments, recipe }: Belongings) =>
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

/** The recipe and preset of `added` replace others. A replaced recipe's files are removed. */
export const withBelongings = (now: Belongings, added: Belongings): Belongings => ({
  attachments: union(added.recipe ? filesOfUser(now) : now.attachments, added.attachments),
  recipe: added.recipe ?? now.recipe,
  preset: added.preset ?? now.preset,
  skills: union(now.skills, added.skills).slice(0, MAX_ARMED_SKILLS),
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
