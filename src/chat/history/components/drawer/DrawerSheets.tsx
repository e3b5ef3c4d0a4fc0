/*
 * Shows the menu of one chat and the sheets for contexts, folders and sharing that the menu leads
 * to. The store's single sheet value, a name and a chat, decides which of them is open, so at most
 * one is visible at a time. A menu entry either calls one of the drawer's actions or asks the
 * store for another sheet for the same chat. All of them close through the same onClose.
 */
import Database from 'lucide-react-native/icons/database';
import FolderInput from 'lucide-react-native/icons/folder-input';
import FolderMinus from 'lucide-react-native/icons/folder-minus';
import Pencil from 'lucide-react-native/icons/pencil';
import Share2 from 'lucide-react-native/icons/share-2';
import Star from 'lucide-react-native/icons/star';
import StarOff from 'lucide-react-native/icons/star-off';
import Trash2 from 'lucide-react-native/icons/trash-2';
import type { ChatRecord } from '@/chat/data/chats';
import { assignChatToFolder, useChatFolders } from '@/chat/data/folders';
import { showMoveFailed } from '@/chat/history/data/historyAlerts';
import type { DrawerActions } from '@/chat/history/stores/drawerActions';
import { type DrawerSheet, type DrawerStore, openChatSheet } from '@/chat/history/stores/drawerState';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useStore } from '@/services/createStore';
import { lazySheet } from '@/ui/lazyPart';
import { ActionSheet } from '@/ui/sheet/ActionSheet';
import { AddChatToContexts } from '../AddChatToContexts';
import { useChatTitle } from '../ChatListParts';
import { FolderPickerSheet } from './FolderPickerSheet';

/**
 * The dynamic import keeps the sheet's module out of this file's own static imports.
 */
const ShareChatSheet = lazySheet(() => import('@/sharing/components/ShareChatSheet'), 'ShareChatSheet');

type Props = { drawer: DrawerStore; actions: DrawerActions; onClose: () => void };

/** The menu of a chat in the drawer, and the sheets that it opens. */
export function DrawerSheets({ drawer, actions, onClose: close }: Props) {
  const { t } = useLocalization();
  const folders = useChatFolders();
  const sheet = useStore(drawer, (state) => state.sheet);
  // Gives the chat to the sheet that is open and null to the others. With the name 'folders' in
  // the store, chatOf('folders') is the chat and chatOf('actions') is null, so the picker shows
  // and the menu hides.
  const chatOf = (name: DrawerSheet) => (sheet?.name === name ? sheet.chat : null);

  // Entries depend on the chat: the star entry changes its label and icon, and a chat outside any
  // folder has no entry for removal. That condition yields false, which the filter at the end
  // drops.
  const entriesFor = (chat: ChatRecord) =>
    [
      { label: t('sidebar.rename'), icon: Pencil, onPress: () => actions.startEditing(chat) },
      {
        label: t(chat.is_starred ? 'sidebar.unstar' : 'sidebar.star'),
        icon: chat.is_starred ? StarOff : Star,
        onPress: () => actions.toggleStar(chat),
      },
      {
        label: t('sidebar.addToContext'),
        icon: Database,
        // The menu needs no closing of its own here: as soon as the store's sheet is no longer
        // 'actions', its visible prop turns false.
        onPress: () => openChatSheet(drawer, 'contexts', chat),
      },
      {
        label: t('sidebar.share'),
        icon: Share2,
        onPress: () => openChatSheet(drawer, 'share', chat),
      },
      {
        label: t('sidebar.moveToFolder'),
        icon: FolderInput,
        onPress: () => openChatSheet(drawer, 'folders', chat),
      },
      chat.folder_id !== null && {
        label: t('sidebar.removeFromFolder'),
        icon: FolderMinus,
        onPress: () => actions.removeFromFolder(chat),
      },
      {
        label: t('sidebar.delete'),
        icon: Trash2,
        destructive: true,
        onPress: () => actions.askToDelete(chat),
      },
    ].filter((entry) => entry !== false);

  const chat = chatOf('actions');
  // Called for a null chat as well, because a hook can't be skipped while the menu is closed.
  const title = useChatTitle(chat);
  // The menu, the picker and the share sheet stay mounted and are told whether to show, while the
  // contexts sheet is mounted only while open. A failed move is caught here and reported by
  // showMoveFailed, so the picker doesn't have to handle it.
  return (
    <>
      <ActionSheet
        visible={chat !== null}
        onClose={close}
        title={title}
        actions={chat ? entriesFor(chat) : []}
      />
      <FolderPickerSheet
        chat={chatOf('folders')}
        source={folders}
        onClose={close}
        onAssign={(chatId, folderId) => assignChatToFolder(chatId, folderId).catch(showMoveFailed)}
      />
      {sheet?.name === 'contexts' && <AddChatToContexts chatId={sheet.chat.id} onClose={close} />}
      <ShareChatSheet visible={sheet?.name === 'share'} chatId={sheet?.chat.id} onClose={close} />
    </>
  );
}
