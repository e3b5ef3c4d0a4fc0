import { createStore } from '@/services/createStore';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { onUserChange } from '@/services/session/userChange';

const STORAGE_KEY = 'marrowtide_active_chat_folder_id';

/** Used instead of a folder's id to show the list of folders. */
export const SHOW_FOLDERS = '__show_folders__';

/** The id of the folder that was opened last, also before a restart. Null: none. Undefined: not read yet. */
export const activeFolder = createStore<string | null | undefined>(undefined);

/** The search text and scroll position in the active folder, for when the user returns from one of its chats. */
export const folderListState = createStore<{ searchText: string; top: number } | null>(null);

export async function getStoredActiveFolderId(): Promise<string | null> {
  try {
    if (activeFolder.snapshot() === undefined) {
      const stored = await keyValueStore.getItem(STORAGE_KEY);
      // Keep a folder that was opened while this was being read.
      activeFolder.set((current) => (current === undefined ? stored : current));
    }
  } catch (error) {
    console.warn('[ActiveFolder] Failed to load active folder:', error);
  }
  return activeFolder.snapshot() ?? null;
}

export async function setStoredActiveFolderId(folderId: string | null): Promise<void> {
  activeFolder.set(folderId || null);
  try {
    if (folderId) await keyValueStore.setItem(STORAGE_KEY, folderId);
    else await keyValueStore.removeItem(STORAGE_KEY);
  } catch (error) {
    console.warn('[ActiveFolder] Failed to save active folder:', error);
  }
}

onUserChange(() => setStoredActiveFolderId(null));
onUserChange(() => folderListState.set(null));
