import { folderPlace, SHOW_FOLDERS, setStoredActiveFolderId } from '@/chat/data/activeFolder';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import type { ModelCategory } from '@/models/data/catalogue';
import { useStore } from '@/services/createStore';
import { patch } from '@/services/watchStores';
import type { ChatSession } from './chatSession';

/** What lies over the conversation, each with what it was opened on. */
export type Sheets = {
  history?: true;
  /** "away": one of its rows has led to another screen, and it comes back with this one. */
  settings?: true | 'away';
  createMenu?: true;
  modelSelector?: true;
  mediaSettings?: ModelCategory;
  tools?: 'root' | 'context' | 'recipes';
  /** What was typed behind the letter that has opened the tools: it searches there, until something is chosen. */
  typedOn?: string;
  attachmentSources?: true;
  skills?: true;
  connectedTools?: true;
  messageActions?: ChatMessage;
  saveOutput?: ChatMessage;
  newMeeting?: true;
  liveVoice?: true;
};

export const openSheet = <Name extends keyof Sheets>(
  chat: ChatSession,
  name: Name,
  value: NonNullable<Sheets[Name]>,
) => patch(chat.sheets, { [name]: value });

/** Whoever has chosen something there types on: the keys return to where they are now. */
export function openTools(chat: ChatSession, page: NonNullable<Sheets['tools']>) {
  chat.draft.inviteTyping();
  openSheet(chat, 'tools', page);
}

export const closeSheet = (chat: ChatSession, name: keyof Sheets) =>
  patch(chat.sheets, { [name]: undefined });

export const useSheet = <Name extends keyof Sheets>(chat: ChatSession, name: Name) =>
  useStore(chat.sheets, (sheets) => sheets[name]);

/** Closes all but those in which something is going on. */
export function closeTransientSheets(
  chat: ChatSession,
  { keepMarketplace = false, keepHistory = false } = {},
) {
  chat.sheets.set(({ newMeeting, liveVoice, connectedTools, settings, history }) => ({
    newMeeting,
    liveVoice,
    connectedTools: keepMarketplace ? connectedTools : undefined,
    settings: settings === 'away' ? settings : undefined,
    history: keepHistory ? history : undefined,
  }));
}

/** The lists that stand in place of an empty conversation. */
export type Explorer = {
  allChatsOpen: boolean;
  /** The folder whose chats are listed, or `SHOW_FOLDERS` for the list of folders. */
  activeFolderId: string | null;
};

export const NO_EXPLORER: Explorer = { allChatsOpen: false, activeFolderId: null };

export const setAllChatsOpen = (chat: ChatSession, allChatsOpen: boolean) =>
  patch(chat.explorer, { allChatsOpen });

/** Takes a folder's id, `SHOW_FOLDERS`, or null for neither. */
export function selectFolder(chat: ChatSession, activeFolderId: string | null) {
  folderPlace.set(null);
  patch(chat.explorer, { allChatsOpen: false, activeFolderId });
  if (activeFolderId && activeFolderId !== SHOW_FOLDERS) void setStoredActiveFolderId(activeFolderId);
}

export function leaveFolders(chat: ChatSession) {
  selectFolder(chat, null);
  void setStoredActiveFolderId(null);
}

export const shownFolderId = ({ activeFolderId }: Explorer) =>
  activeFolderId === SHOW_FOLDERS ? null : activeFolderId;
