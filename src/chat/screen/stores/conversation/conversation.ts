import type { ChatDetail } from '@/chat/data/chatDetail';
import { NO_SCOPE, type Scope } from '@/chat/data/chatScope';
import { useStore } from '@/services/createStore';
import { patch } from '@/services/watchStores';
import type { ChatSession } from '../chatSession';
import { shownFolderId } from '../sheets';

/** What the chat screen shows: a stored chat, or a new conversation. */
export type Conversation = {
  visit: Visit;
  /** Null until a new conversation gets a chat. */
  chatId: string | null;
  /** Whether the id was created on this device, and the service hasn't confirmed the chat yet. */
  isChatUnconfirmed: boolean;
  /** A new conversation's scope is in `chat.next`. */
  scope: Scope;
  /** The message whose files are being uploaded. */
  uploadingId: string | null;
  /** Whether a link's settings are still being applied. No message is sent meanwhile. */
  isEntryPending: boolean;
  showsOlder: boolean;
  /** Whether to show suggestions for the next message. Not after a run that was joined. */
  wantsSuggestions: boolean;
  /** Whether an agent that was stopped here is still working. Meanwhile, the service accepts no other message. */
  hasBusyAgent: boolean;
  expandedRecipeIds: string[];
};

/** One stay in a conversation. Asynchronous code compares visits to find out whether the user has left. */
export type Visit = {
  key: number;
  /**
   * Runs that have ended or were stopped here, and are never joined again. A run that was stopped before the service
   * had named it is known by its reply's id.
   */
  settledRunIds: Set<string>;
  /** Messages that were removed from the list. The service may still have them. */
  removedIds: Set<string>;
  readonly list: ListState;
  /** Approvals and questionnaires that are being answered. */
  answering: Set<string>;
  /**
   * Settles when a stopped run has ended, or some seconds after an attempt to stop it. While the run works, the service
   * accepts no other message.
   */
  stopping: Promise<unknown> | null;
  /** How each questionnaire ended, by its id: "answered", "parked"… */
  outcomes: Map<string, string>;
};

/**
 * Whether the message list has more than the app's copy of the chat ("ahead"): notLoaded → inSync, and in each turn →
 * ahead → inSync.
 */
export type ListState =
  | { is: 'notLoaded' }
  | { is: 'inSync' }
  | {
      is: 'ahead';
      lacksEarlierMessages: boolean;
      /** The reply that has just ended. The copy may lack it, or its end. */
      endedReplyId: string | null;
    };

export const lacksEarlierMessages = ({ list }: Visit) => list.is === 'ahead' && list.lacksEarlierMessages;

export const endedReplyOf = ({ list }: Visit) => (list.is === 'ahead' ? list.endedReplyId : null);

/** Call this when the list gets something that the copy lacks: a new message, or the end of a reply. */
export function markListAheadOfStored(visit: Visit, endedReplyId = endedReplyOf(visit)) {
  const lacksEarlierMessages =
    visit.list.is === 'ahead' ? visit.list.lacksEarlierMessages : visit.list.is === 'notLoaded';
  setList(visit, { is: 'ahead', lacksEarlierMessages, endedReplyId });
}

export function noteEarlierLoaded(visit: Visit) {
  if (visit.list.is === 'ahead') setList(visit, { ...visit.list, lacksEarlierMessages: false });
}

export const markListInSync = (visit: Visit) => setList(visit, { is: 'inSync' });

const setList = (visit: { list: ListState }, list: ListState) => {
  visit.list = list;
};

export type StoredChat = {
  detail?: ChatDetail;
  isLoading: boolean;
  isError: boolean;
  isGone: boolean;
};

export function whyNotLoaded({ isLoading, isGone, isError, detail }: StoredChat) {
  if (isLoading) return 'loading';
  return isError && !detail ? (isGone ? 'gone' : 'failed') : null;
}

export const NOT_LOADED: StoredChat = { isLoading: false, isError: false, isGone: false };

let visits = 0;

export const newConversation = (chatId: string | null, scope = NO_SCOPE): Conversation => ({
  visit: {
    key: visits++,
    settledRunIds: new Set(),
    removedIds: new Set(),
    // A new conversation has no earlier messages to load.
    list: { is: chatId ? 'notLoaded' : 'inSync' },
    answering: new Set(),
    stopping: null,
    outcomes: new Map(),
  },
  chatId,
  isChatUnconfirmed: false,
  scope,
  uploadingId: null,
  isEntryPending: false,
  showsOlder: false,
  wantsSuggestions: false,
  hasBusyAgent: false,
  expandedRecipeIds: [],
});

export const changeConversation = (
  { conversation }: Pick<ChatSession, 'conversation'>,
  changes: Partial<Omit<Conversation, 'visit'>>,
) => patch(conversation, changes);

export const beginVisit = (chat: ChatSession, chatId: string | null, scope?: Scope) =>
  chat.conversation.set(newConversation(chatId, scope));

export const updateStored = (chat: ChatSession, changes: Partial<StoredChat>) => patch(chat.stored, changes);
export const clearStored = (chat: ChatSession) => chat.stored.set(NOT_LOADED);

export const visitOf = (chat: ChatSession) => chat.conversation.snapshot().visit;
export const chatIdOf = (chat: ChatSession) => chat.conversation.snapshot().chatId;
export const useChatId = (chat: ChatSession) => useStore(chat.conversation, ({ chatId }) => chatId);

/** Null until the service has confirmed the chat. */
export function storedChatIdOf(chat: ChatSession) {
  const { chatId, isChatUnconfirmed } = chat.conversation.snapshot();
  return isChatUnconfirmed ? null : chatId;
}

/** Also undefined while the store still has the previous chat's copy. */
export function chatDetailOf(chat: ChatSession) {
  const { detail } = chat.stored.snapshot();
  return detail && detail.id === chatIdOf(chat) ? detail : undefined;
}

export const folderForNewChat = (chat: ChatSession) =>
  shownFolderId(chat.explorer.snapshot()) ?? chat.next.snapshot().newChat.folderId;

/** A source for `watch`. Notifies of every change to the messages, except streamed text. */
export const messageList = (chat: ChatSession) => ({ subscribe: chat.messages.subscribeList });
