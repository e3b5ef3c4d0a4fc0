import Check from 'lucide-react-native/icons/check';
import Folder from 'lucide-react-native/icons/folder';
import FolderMinus from 'lucide-react-native/icons/folder-minus';
import type { ChatRecord } from '@/chat/data/chats';
import type { ChatFolder } from '@/chat/data/folders';
import { getChatLibraryCopy } from '@/chat/history/chatLibrary.copy';
import { useCopy } from '@/i18n/useCopy';
import { Icon } from '@/ui/controls/Icon';
import { ActionSheet } from '@/ui/sheet/ActionSheet';

type Props = {
  /** The sheet is open while there is one. */
  chat: ChatRecord | null;
  folders: ChatFolder[];
  onClose: () => void;
  onAssign: (chatId: string, folderId: string | null) => void;
};

export function FolderPickerSheet({ chat, folders, onClose, onAssign }: Props) {
  const { folderPicker } = useCopy(getChatLibraryCopy);
  const places = [{ id: null, name: folderPicker.noFolder }, ...folders];

  const entriesFor = ({ id: chatId, folder_id }: ChatRecord) =>
    places.map(({ id, name }) =>
      id === folder_id
        ? { label: name, icon: <Icon source={Check} size={20} color="primary" />, onPress() {} }
        : { label: name, icon: id ? Folder : FolderMinus, onPress: () => onAssign(chatId, id) },
    );

  return (
    <ActionSheet
      visible={chat !== null}
      onClose={onClose}
      title={folderPicker.moveTitle}
      actions={chat ? entriesFor(chat) : []}
    />
  );
}
