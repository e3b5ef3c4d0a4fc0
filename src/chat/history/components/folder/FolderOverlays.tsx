/*
 * Draws the menus, sheets and dialogs that open over a folder, both for the folder itself and for
 * one of its chats. The parent owns the single `overlay` value that says which of them is open, so
 * at most one is open at a time. A menu entry leads to the next dialog by setting another overlay,
 * and closing sets null. Renaming, deleting the folder and adding chats are started here, whereas
 * removing a chat is left to the parent.
 */
import Database from 'lucide-react-native/icons/database';
import FolderMinus from 'lucide-react-native/icons/folder-minus';
import FolderPlus from 'lucide-react-native/icons/folder-plus';
import Pencil from 'lucide-react-native/icons/pencil';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { type ChatRecord, useUpdateChat } from '@/chat/data/chats';
import { assignChatToFolder, MAX_FOLDER_NAME_LENGTH, useChatFolders } from '@/chat/data/folders';
import { getChatExplorerCopy } from '@/chat/history/chatExplorer.copy';
import { confirmDeletion, reportOutcome } from '@/chat/history/data/historyAlerts';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { getIosChatSurfacesCopy } from '@/i18n/chatSurfaces.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { NameDialog } from '@/ui/dialog/NameDialog';
import { ActionSheet } from '@/ui/sheet/ActionSheet';
import { AddChatToContexts } from '../AddChatToContexts';
import { useChatTitle } from '../ChatListParts';
import { AddChatsToFolderSheet } from './AddChatsToFolderSheet';

/**
 * The overlays about a chat carry that chat with them. Checking `name` is thus enough for
 * TypeScript to allow `overlay.chat`, and a chat dialog can't be opened without its chat.
 */
export type FolderOverlay =
  | { name: 'folderMenu' | 'addChats' | 'renameFolder' }
  | { name: 'chatOptions' | 'renameChat' | 'contexts'; chat: ChatRecord };

type Props = {
  overlay: FolderOverlay | null;
  setOverlay: (overlay: FolderOverlay | null) => void;
  folderId: string;
  folderName: string;
  chats: ChatRecord[];
  onRemoveChat: (chatId: string) => void;
  /**
   * Is called only after the folder was deleted, not when the user cancels or the request fails.
   */
  onDeleted: () => void;
};

/**
 * Both parts get the same overlay, and each reacts only to the names it knows.
 */
export const FolderOverlays = (props: Props) => (
  <>
    <FolderDialogs {...props} />
    <ChatDialogs {...props} />
  </>
);

function FolderDialogs({ overlay, setOverlay, folderId, folderName, chats, onDeleted }: Props) {
  const { t } = useLocalization();
  const { text } = useCopy(getIosChatSurfacesCopy);
  const { addChats } = useCopy(getChatExplorerCopy);
  const { renameFolder, deleteFolder } = useChatFolders();
  const close = () => setOverlay(null);

  // Choosing the menu entry deletes nothing yet: the request starts when the user confirms in the
  // alert.
  const askToDelete = () =>
    confirmDeletion(
      text('drawer.deleteFolderTitle'),
      text('drawer.deleteFolderBody', { name: folderName }),
      async () => {
        // `reportOutcome` turns a rejected request into false after showing the failure text, so
        // this needs no try block, and `onDeleted` is skipped while the folder still exists.
        if (await reportOutcome(deleteFolder(folderId), { failure: text('drawer.deleteFolderFailed') }))
          onDeleted();
      },
    );

  // The menu and the sheet for adding chats stay mounted and are told whether they are visible.
  // The name dialog is mounted only while it is open, so each opening starts with fresh state and
  // the folder's current name.
  return (
    <>
      <ActionSheet
        visible={overlay?.name === 'folderMenu'}
        onClose={close}
        title={folderName}
        actions={[
          { label: addChats, icon: FolderPlus, onPress: () => setOverlay({ name: 'addChats' }) },
          { label: t('sidebar.rename'), icon: Pencil, onPress: () => setOverlay({ name: 'renameFolder' }) },
          { label: t('sidebar.delete'), icon: Trash2, destructive: true, onPress: askToDelete },
        ]}
      />
      <AddChatsToFolderSheet
        isOpen={overlay?.name === 'addChats'}
        folderName={folderName}
        existingChatIds={chats.map(({ id }) => id)}
        onClose={close}
        onAdd={(chatId) => assignChatToFolder(chatId, folderId)}
      />
      {overlay?.name === 'renameFolder' && (
        <NameDialog
          recordId={folderId}
          title={text('drawer.renameFolderTitle')}
          message={text('drawer.renameFolderBody')}
          initialValue={folderName}
          maxLength={MAX_FOLDER_NAME_LENGTH}
          confirmLabel={t('sidebar.rename')}
          save={(name) => renameFolder(folderId, name)}
          failure={text('drawer.renameFolderFailed')}
          onClose={close}
        />
      )}
    </>
  );
}

function ChatDialogs({ overlay, setOverlay, onRemoveChat }: Props) {
  const { t } = useLocalization();
  const { text } = useCopy(getChatSecondaryCopy);
  const updateChat = useUpdateChat().mutateAsync;
  const close = () => setOverlay(null);
  // Is null for the rename and context overlays as well, although they also carry a chat. The
  // options menu therefore hides as soon as one of those two entries is chosen.
  const optionsChat = overlay?.name === 'chatOptions' ? overlay.chat : null;
  // Hooks must run in the same order on each render, so this one is called even when there is no
  // chat and then gets null.
  const title = useChatTitle(optionsChat);

  // The entries pass the same chat on to the next overlay, which is how the rename dialog and the
  // context sheet know what to work on.
  const entriesFor = (chat: ChatRecord) => [
    { label: t('sidebar.rename'), icon: Pencil, onPress: () => setOverlay({ name: 'renameChat', chat }) },
    {
      label: t('sidebar.addToContext'),
      icon: Database,
      onPress: () => setOverlay({ name: 'contexts', chat }),
    },
    {
      label: t('sidebar.removeFromFolder'),
      icon: FolderMinus,
      destructive: true,
      // Asks for no confirmation here, unlike deleting the folder.
      onPress: () => onRemoveChat(chat.id),
    },
  ];

  return (
    <>
      <ActionSheet
        visible={optionsChat !== null}
        onClose={close}
        title={title}
        actions={optionsChat ? entriesFor(optionsChat) : []}
      />
      {overlay?.name === 'contexts' && <AddChatToContexts chatId={overlay.chat.id} onClose={close} />}
      {overlay?.name === 'renameChat' && (
        <NameDialog
          recordId={overlay.chat.id}
          title={t('chat.rename.title')}
          initialValue={overlay.chat.title}
          confirmLabel={text('action.save')}
          save={(name) => updateChat({ chatId: overlay.chat.id, updates: { title: name } })}
          failure={t('chat.rename.failed')}
          onClose={close}
        />
      )}
    </>
  );
}
