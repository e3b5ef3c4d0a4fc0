import { DEFAULT_NEW_CHAT, inFolder, union, without } from '@/chat/composer/data/nextMessage';
import { changeNewChat, type NextMessageStore, setRecipe } from '@/chat/composer/stores/nextMessage';
import type { ChatDetail } from '@/chat/data/chatDetail';
import {
  ALL_MEETINGS_ID,
  makeSelectedProjectKey,
  NO_SCOPE,
  type Scope,
  type ScopeLists,
  type SelectedMeeting,
  type SelectedMeetingPerson,
  type SelectedProject,
  withoutFolderDefaults,
  writeChatScope,
} from '@/chat/data/chatScope';
import { saveChatSettings, sendStoredSettings } from '@/chat/data/chatSettings';
import type { FullChat } from '@/chat/data/chats';
import type { Store } from '@/services/createStore';
import { mergeChange } from '@/services/mergeChange';
import { derivedStore, patch, type Stop, stopAll, watch, watchValue } from '@/services/watchStores';
import type { ChatSession } from '../chatSession';
import {
  type Conversation,
  changeConversation,
  chatDetailOf,
  chatIdOf,
  storedChatIdOf,
} from '../conversation/conversation';

const SAVE_DELAY_MS = 1000;

const toggled = <Entry extends { id: string }>(list: Entry[], entry: Entry) =>
  list.some(({ id }) => id === entry.id) ? without(list, [entry]) : [...list, entry];

/**
 * The contexts, meetings and people that the assistant may use in the open chat or a new one. Its `origin`: "unset" →
 * "settled" (the stored scope doesn't replace it any more) → "edited" (the user has changed it, so it is saved).
 */
export const createScope = (conversation: Store<Conversation>, next: NextMessageStore): Store<Scope> =>
  derivedStore(
    [conversation, next],
    () => {
      const { chatId, scope } = conversation.snapshot();
      return chatId ? scope : next.snapshot().newChat.scope;
    },
    (scope) => {
      if (conversation.snapshot().chatId) changeConversation({ conversation }, { scope });
      else changeNewChat(next, (newChat) => ({ ...newChat, scope }));
    },
  );

/** Contexts that the user removes are also removed from the composer's recipe. */
function editScope(chat: ChatSession, change: (scope: Scope) => Partial<ScopeLists>) {
  chat.scope.set((before) => {
    const scope = { ...before, ...change(before) };
    const keys = scope.contexts.map(makeSelectedProjectKey);
    const { recipe } = chat.next.snapshot();
    const contexts = recipe?.contexts?.filter((one) => keys.includes(makeSelectedProjectKey(one)));
    if (recipe) setRecipe(chat.next, { ...recipe, contexts });
    return { ...scope, origin: 'edited' };
  });
}

/** Leaves out the entry that stands for all meetings. */
export const realMeetings = ({ meetings }: ScopeLists) => meetings.filter(({ id }) => id !== ALL_MEETINGS_ID);

export const setScope = (chat: ChatSession, lists: Partial<ScopeLists>) => editScope(chat, () => lists);

export const clearScope = (chat: ChatSession) => setScope(chat, { contexts: [], meetings: [], people: [] });

export const toggleContext = (chat: ChatSession, context: SelectedProject) =>
  editScope(chat, ({ contexts }) => ({ contexts: toggled(contexts, context) }));

export const togglePerson = (chat: ChatSession, person: SelectedMeetingPerson) =>
  editScope(chat, ({ people }) => ({ people: toggled(people, person) }));

export const toggleMeeting = (chat: ChatSession, meeting: SelectedMeeting) =>
  editScope(chat, ({ meetings }) => {
    // The user can select single meetings or the entry for all, but not both.
    const isAll = meeting.id === ALL_MEETINGS_ID;
    const compatibleMeetings = meetings.filter(({ id }) => (id === ALL_MEETINGS_ID) === isAll);
    return { meetings: toggled(compatibleMeetings, meeting) };
  });

export const removeFromScope = (chat: ChatSession, list: keyof ScopeLists, id: string) =>
  editScope(chat, (scope) => ({ [list]: without<{ id: string }>(scope[list], [{ id }]) }));

export const clearFolderDefaults = (chat: ChatSession) =>
  editScope(chat, (scope) => ({ contexts: withoutFolderDefaults(scope.contexts, scope) }));

/** Adds what comes with a recipe or a home screen's prompt. The user hasn't chosen it, so `origin` stays. */
export function addToScope(chat: ChatSession, { contexts = [], meetings = [] }: Partial<ScopeLists>) {
  const scope = chat.scope.snapshot();
  patch(chat.scope, {
    contexts: union(scope.contexts, contexts),
    meetings: union(scope.meetings, meetings),
  });
}

export const replaceMeetings = (chat: ChatSession, meetings: SelectedMeeting[]) =>
  patch(chat.scope, { meetings });

/** Updates a context that was renamed or got other documents. */
export function updateContext(
  chat: ChatSession,
  key: string,
  { name, documentCount }: Pick<SelectedProject, 'name' | 'documentCount'>,
) {
  const { contexts } = chat.scope.snapshot();
  const isOutdated = (one: SelectedProject) =>
    makeSelectedProjectKey(one) === key && (one.name !== name || one.documentCount !== documentCount);
  if (contexts.some(isOutdated))
    patch(chat.scope, {
      contexts: contexts.map((one) => (isOutdated(one) ? { ...one, name, documentCount } : one)),
    });
}

export function renameMeeting(chat: ChatSession, id: string, title: string) {
  const { meetings } = chat.scope.snapshot();
  if (meetings.some((one) => one.id === id && one.title !== title))
    patch(chat.scope, { meetings: meetings.map((one) => (one.id === id ? { id, title } : one)) });
}

const contextsOfRecipe = (chat: ChatSession) => chat.next.snapshot().recipe?.contexts ?? [];

/** For a recipe that leaves the composer. Contexts that the open chat has itself stay. */
export function removeContextsOfRecipe(chat: ChatSession) {
  const ofRecipe = without(contextsOfRecipe(chat), chatDetailOf(chat)?.selected_projects ?? []);
  patch(chat.scope, { contexts: without(chat.scope.snapshot().contexts, ofRecipe) });
}

/** A chat is opened with the contexts of the composer's recipe. */
export const firstScope = (chat: ChatSession): Scope => ({ ...NO_SCOPE, contexts: contextsOfRecipe(chat) });

/**
 * Selects a folder's default contexts, unless others are selected. In a stored chat, the user may have removed them.
 */
export function applyFolderDefaults(chat: ChatSession, contexts: SelectedProject[]) {
  const scope = chat.scope.snapshot();
  if (scope.contexts.length > 0 || contexts.length === 0) return;
  if (scope.origin === 'edited' && chatIdOf(chat)) return;
  patch(chat.scope, {
    contexts,
    // A new chat loses these contexts if the user chooses another folder.
    folderDefaultKeys: chatIdOf(chat) ? [] : contexts.map(makeSelectedProjectKey),
  });
}

export const chooseFolder = (chat: ChatSession, folderId: string | null) =>
  changeNewChat(chat.next, (newChat) => inFolder(newChat, folderId));

/** Sets the conversation's chat. "settled" keeps older stored scopes from replacing the one on screen. */
export function assignChat(chat: ChatSession, chatId: string, isChatUnconfirmed = false) {
  const scope = chat.scope.snapshot();
  const origin = scope.origin === 'unset' ? 'settled' : scope.origin;
  const isNew = !chatIdOf(chat);
  changeConversation(chat, { chatId, isChatUnconfirmed, scope: { ...scope, folderDefaultKeys: [], origin } });
  if (isNew) changeNewChat(chat.next, () => DEFAULT_NEW_CHAT);
}

/**
 * Returns the stored lists, but with the entries as they are shown. `followScope` updates their names, which would
 * otherwise look like a change by the user.
 */
const storedLists = (detail: ChatDetail, shown: ScopeLists): ScopeLists => ({
  contexts: withShown(detail.selected_projects, shown.contexts),
  meetings: withShown(detail.selected_meetings, shown.meetings),
  people: withShown(detail.selected_meeting_people, shown.people),
});

const withShown = <Entry extends { id: string }>(stored: Entry[] | null, shown: Entry[]) =>
  (stored ?? []).map((entry) => shown.find(({ id }) => id === entry.id) ?? entry);

/** The scope of a stored chat, in place of the one that was shown before it had loaded. */
export const scopeOfChat = (
  detail: FullChat,
  shown: Scope = NO_SCOPE,
  contextsOfRecipe: SelectedProject[] = [],
): Scope => ({
  ...shown,
  contexts: detail.selected_projects?.length
    ? union(detail.selected_projects, contextsOfRecipe)
    : shown.contexts,
  meetings: detail.selected_meetings ?? shown.meetings,
  people: detail.selected_meeting_people ?? [],
  origin: 'settled',
});

export function startScope(chat: ChatSession): Stop {
  /** The copy of the chat from which the scope was last updated. */
  let source: ChatDetail | undefined;
  /** A chat that is still loading, and the scope with which it was opened. */
  let loading: { chatId: string; scope: Scope } | undefined;

  // Selects the stored scope, unless one has been set during this visit. Then takes over what the user changes on other
  // devices, until they change the scope here.
  function restore() {
    const detail = chatDetailOf(chat);
    const scope = chat.scope.snapshot();
    const { origin, contexts, meetings, people } = scope;
    if (!detail) {
      const chatId = chatIdOf(chat);
      if (origin === 'unset') loading = chatId ? { chatId, scope } : undefined;
      return;
    }
    const openedWith = loading?.chatId === detail.id && loading.scope;
    loading = undefined;
    // The user has changed the scope before the chat's own was known.
    if (openedWith && origin === 'edited')
      return chat.scope.set(
        mergeChange(scope, openedWith, scopeOfChat(detail, openedWith, contextsOfRecipe(chat))),
      );
    if (origin === 'settled' && source?.id === detail.id && source !== detail) {
      const shown = { contexts, meetings, people };
      const before = storedLists(source, shown);
      source = detail;
      patch(chat.scope, mergeChange(shown, before, storedLists(detail, shown)));
    }
    if (origin !== 'unset') return;
    source = detail;
    chat.scope.set(scopeOfChat(detail, scope, contextsOfRecipe(chat)));
  }

  function save(scope: Scope) {
    // An unconfirmed chat gets its scope when the service confirms it.
    const chatId = storedChatIdOf(chat);
    // While the chat loads, its own lists aren't part of the scope.
    if (scope.origin === 'edited' && chatId && loading?.chatId !== chatId)
      saveChatSettings(chatId, writeChatScope(scope), SAVE_DELAY_MS);
  }

  void sendStoredSettings();
  return stopAll([
    watch([chat.stored, chat.conversation], restore),
    watchValue([chat.scope], chat.scope.snapshot, save),
  ]);
}
