/*
 * Lets the user move a chat to another folder or out of its folder. The sheet is visible while it
 * has a chat, and FolderChoices then shows a spinner, a failure or the choices, with a check mark
 * at the current one. A choice is reported through onAssign, and the caller does the actual move.
 */
import Check from 'lucide-react-native/icons/check';
import Folder from 'lucide-react-native/icons/folder';
import FolderMinus from 'lucide-react-native/icons/folder-minus';
import type { ChatRecord } from '@/chat/data/chats';
import type { useChatFolders } from '@/chat/data/folders';
import { getChatLibraryCopy } from '@/chat/history/chatLibrary.copy';
import { useCopy } from '@/i18n/useCopy';
import { Icon } from '@/ui/controls/Icon';
import { ListFailure, ListSpinner } from '@/ui/list/ListStates';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { SheetMenuRow } from '@/ui/sheet/SheetMenuRow';

type Props = {
  /** The sheet is open while this is set. */
  chat: ChatRecord | null;
  source: ReturnType<typeof useChatFolders>;
  onClose: () => void;
  /**
   * A folderId of null takes the chat out of its folder.
   */
  onAssign: (chatId: string, folderId: string | null) => void;
};

export function FolderPickerSheet({ chat, source, onClose, onAssign }: Props) {
  const { folderPicker } = useCopy(getChatLibraryCopy);
  return (
    <BottomSheet visible={chat !== null} onClose={onClose} title={folderPicker.moveTitle}>
      {chat && <FolderChoices chat={chat} source={source} onAssign={onAssign} />}
    </BottomSheet>
  );
}

function FolderChoices({ chat, source, onAssign }: Omit<Props, 'chat' | 'onClose'> & { chat: ChatRecord }) {
  const { folderPicker } = useCopy(getChatLibraryCopy);
  const { folders, isLoading, isError } = source;
  if (isLoading) return <ListSpinner />;
  // A failure replaces the list only if there are no folders to show. Folders that are already
  // there stay available even when isError is set.
  if (isError && folders.length === 0) return <ListFailure source={source} failedAction="load" />;

  // "No folder" is a choice with the id null, so one comparison finds the current place in both
  // cases: a chat with folder_id null gets the check mark on the first row.
  return [{ id: null, name: folderPicker.noFolder }, ...folders].map(({ id, name }) =>
    id === chat.folder_id ? (
      <SheetMenuRow
        key={id}
        label={name}
        icon={<Icon source={Check} size={20} color="primary" />}
        // The chat is in this folder already, so there is nothing to do. The row itself closes the sheet.
        onPress={() => {}}
      />
    ) : (
      <SheetMenuRow
        key={id}
        label={name}
        icon={id ? Folder : FolderMinus}
        onPress={() => onAssign(chat.id, id)}
      />
    ),
  );
}
