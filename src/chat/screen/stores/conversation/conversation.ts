import type { ChatDetail } from '@/chat/data/chatDetail';
import { NO_SCOPE, type Scope } from '@/chat/data/chatScope';
import { useStore } from '@/services/createStore';
import { patch } from '@/services/watchStores';
import type { ChatSession } from '../chatSession';
import { shownFolderId } from '../sheets';

export type Conversation = {
  visit: Visit;
  /** Null for a new conversation, until its first message. */
  chatId: string | null;
  /** The id was made on this device, and the service hasn't confirmed the chat yet. */
  isMinted: boolean;
  /** Of its chat. What a new conversation is to have belongs to the next message. */
  scope: Scope;
  /** The message whose files are being uploaded. */
  uploadingId: string | null;
  /** A link's settings are still being applied: nothing is sent meanwhile. */
  isEntryPending: boolean;
  /** The user has asked for older messages. */
  showsOlder: boolean;
  /** A reply has just been finished here. */
  wantsSuggestions: boolean;
  /** An agent that was stopped here still works on the service, which takes no other message meanwhile. */
  hasBusyAgent: boolean;
  expandedRecipeIds: string[];
};

/** One stay in a conversation. Work that waited checks that the visit is still the same before it goes on. */
export type Visit = {
  key: number;
  /** Runs that have ended here: they are never joined again. */
  settledRunIds: Set<string>;
  /** Messages that the user has cut off. The service keeps them. */
  cutIds: Set<string>;
  readonly list: ListState;
  /** Requests and approvals whose answer is on its way. */
  answering: Set<string>;
  /** A stop that the service hasn't confirmed yet: until then it takes no other message. */
  stopping: Promise<unknown> | null;
  /** How the run ended each request for answers: "answered", "parked"… */
  outcomes: Map<string, string>;
};

/** How the list on screen stands to the service's copy of the chat. */
export type ListState =
  /** The copy hasn't arrived yet. */
  | { is: 'unread' }
  | { is: 'copy' }
  /** It holds messages that the copy may not have. */
  | {
      is: 'ahead';
      /** What was said before them hasn't arrived yet. */
      lacksPast: boolean;
      /** It has just ended: what the copy says of it is older, until the copy has been read again. */
      endedReplyId: string | null;
    };

/** Messages show, and what was said before them doesn't. */
export const lacksPast = ({ list }: Visit) => list.is === 'ahead' && list.lacksPast;

export const endedReplyOf = ({ list }: Visit) => (list.is === 'ahead' ? list.endedReplyId : null);

/** Messages come into the list before the service's copy has them, or a reply among them ends. */
export function goAhead(visit: Visit, endedReplyId = endedReplyOf(visit)) {
  const lacksPast = visit.list.is === 'ahead' ? visit.list.lacksPast : visit.list.is === 'unread';
  setList(visit, { is: 'ahead', lacksPast, endedReplyId });
}

/** What was said before the messages of this visit stands above them. */
export function noteThatPastHasCome(visit: Visit) {
  if (visit.list.is === 'ahead') setList(visit, { ...visit.list, lacksPast: false });
}

/** The list shows what the copy has. */
export const followCopy = (visit: Visit) => setList(visit, { is: 'copy' });

const setList = (visit: { list: ListState }, list: ListState) => {
  visit.list = list;
};

export type StoredChat = {
  detail?: ChatDetail;
  isLoading: boolean;
  isError: boolean;
  /** The service has no such chat. */
  isGone: boolean;
};

/** Why there is no copy. */
export function findMissing({ isLoading, isGone, isError, detail }: StoredChat) {
  if (isLoading) return 'loading';
  return isError && !detail ? (isGone ? 'gone' : 'failed') : null;
}

export const NOT_LOADED: StoredChat = { isLoading: false, isError: false, isGone: false };

let visits = 0;

export const newConversation = (chatId: string | null, scope = NO_SCOPE): Conversation => ({
  visit: {
    key: visits++,
    settledRunIds: new Set(),
    cutIds: new Set(),
    // A new conversation has no past.
    list: { is: chatId ? 'unread' : 'copy' },
    answering: new Set(),
    stopping: null,
    outcomes: new Map(),
  },
  chatId,
  isMinted: false,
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

export const takeCopy = (chat: ChatSession, news: Partial<StoredChat>) => patch(chat.stored, news);
export const forgetCopy = (chat: ChatSession) => chat.stored.set(NOT_LOADED);

export const visitOf = (chat: ChatSession) => chat.conversation.snapshot().visit;
export const chatIdOf = (chat: ChatSession) => chat.conversation.snapshot().chatId;
export const useChatId = (chat: ChatSession) => useStore(chat.conversation, ({ chatId }) => chatId);

/** The open chat, once the service knows it. */
export function storedChatIdOf(chat: ChatSession) {
  const { chatId, isMinted } = chat.conversation.snapshot();
  return isMinted ? null : chatId;
}

/** The service's copy, unless it is still that of the chat before. */
export function detailOf(chat: ChatSession) {
  const { detail } = chat.stored.snapshot();
  return detail && detail.id === chatIdOf(chat) ? detail : undefined;
}

export const folderForNewChat = (chat: ChatSession) =>
  shownFolderId(chat.explorer.snapshot()) ?? chat.next.snapshot().newChat.folderId;

/** For `watch`: tells when a message comes, goes or ends, but not of streamed text. */
export const messageList = (chat: ChatSession) => ({ subscribe: chat.messages.subscribeList });
