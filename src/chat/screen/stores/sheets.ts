import { folderListState, SHOW_FOLDERS, setStoredActiveFolderId } from '@/chat/data/activeFolder';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import type { ModelCategory } from '@/models/data/catalogue';
import { useStore } from '@/services/createStore';
import { patch } from '@/services/watchStores';
import type { ChatSession } from './chatSession';

/** The open sheets, each with what it was opened for. */
export type Sheets = {
  history?: true;
  /** "away": one of its rows led to another screen. The sheet opens again when the user returns. */
  settings?: true | 'away';
  createMenu?: true;
  modelSelector?: true;
  mediaSettings?: ModelCategory;
  tools?: 'root' | 'context' | 'recipes';
  /** What the user has typed after the "@" or "/" that opened the tools: their search term. */
  toolsSearch?: string;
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

/** Focuses the composer first, because the focus returns there when the tools close. */
export function openTools(chat: ChatSession, page: NonNullable<Sheets['tools']>) {
  chat.draft.focusOnDesktop();
  openSheet(chat, 'tools', page);
}

export const closeSheet = (chat: ChatSession, name: keyof Sheets) =>
  patch(chat.sheets, { [name]: undefined });

export const useSheet = <Name extends keyof Sheets>(chat: ChatSession, name: Name) =>
  useStore(chat.sheets, (sheets) => sheets[name]);

/** Closes all sheets except those in which something is in progress, such as a voice call. */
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

/** The list of chats or folders in place of an empty conversation. */
export type Explorer = {
  allChatsOpen: boolean;
  /** The folder whose chats are listed, or `SHOW_FOLDERS` for the list of folders. */
  activeFolderId: string | null;
};

export const NO_EXPLORER: Explorer = { allChatsOpen: false, activeFolderId: null };

export const setAllChatsOpen = (chat: ChatSession, allChatsOpen: boolean) =>
  patch(chat.explorer, { allChatsOpen });

export function selectFolder(chat: ChatSession, activeFolderId: string | null) {
  folderListState.set(null);
  patch(chat.explorer, { allChatsOpen: false, activeFolderId });
  if (activeFolderId && activeFolderId !== SHOW_FOLDERS) void setStoredActiveFolderId(activeFolderId);
}

export function leaveFolders(chat: ChatSession) {
  selectFolder(chat, null);
  void setStoredActiveFolderId(null);
}

export const shownFolderId = ({ activeFolderId }: Explorer) =>
  activeFolderId === SHOW_FOLDERS ? null : activeFolderId;
