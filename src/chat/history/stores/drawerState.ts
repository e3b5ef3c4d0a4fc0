import type { ChatRecord } from '@/chat/data/chats';
import { createStore, type Store } from '@/services/createStore';
import { patch } from '@/services/watchStores';

export type DrawerSheet = 'actions' | 'folders' | 'contexts' | 'share';

/** For each kind of request, the id of its chat. "unfiling" removes a chat from its folder. */
type RunningRequests = Record<'renaming' | 'deleting' | 'starring' | 'unfiling', string | null>;

/** This state also exists while the drawer is closed. */
export type DrawerState = RunningRequests & {
  searchText: string;
  isStarredCollapsed: boolean;
  /** The id of the chat whose title is being edited. */
  editedId: string | null;
  sheet: { name: DrawerSheet; chat: ChatRecord } | null;
};

export type DrawerStore = Store<DrawerState>;

const RESET_ON_CLOSE = {
  searchText: '',
  editedId: null,
  sheet: null,
  renaming: null,
  deleting: null,
  starring: null,
};

export const createDrawerStore = (): DrawerStore =>
  createStore<DrawerState>({ ...RESET_ON_CLOSE, unfiling: null, isStarredCollapsed: true });

export const resetAfterClosing = (drawer: DrawerStore) => patch(drawer, RESET_ON_CLOSE);

export const openChatSheet = (drawer: DrawerStore, name: DrawerSheet, chat: ChatRecord) =>
  patch(drawer, { sheet: { name, chat } });

export const isBusy = ({ renaming, deleting, starring, unfiling }: DrawerState, chatId: string) =>
  [renaming, deleting, starring, unfiling].includes(chatId);

/** Marks the chat as busy until the request ends at the latest. Each kind of request marks only one chat at a time. */
export function whileMarked<Result>(
  drawer: DrawerStore,
  kind: keyof RunningRequests,
  chatId: string,
  request: Promise<Result>,
) {
  patch(drawer, { [kind]: chatId });
  return request.finally(() => {
    if (drawer.snapshot()[kind] === chatId) patch(drawer, { [kind]: null });
  });
}

/** With `chatId`, this only ends the editing of that chat's title. */
export function endTitleEditing(drawer: DrawerStore, chatId?: string) {
  if (!chatId || drawer.snapshot().editedId === chatId) patch(drawer, { editedId: null, renaming: null });
}
