/*
 * Shows the chats of one folder, with a search, the folder's default contexts and the ways to add,
 * open and remove chats. The chats are filtered and grouped into sections, then flattened into
 * rows for `ExplorerList`. Menus and sheets go through the single `overlay` state, which
 * `FolderOverlays` receives together with its setter, so one at most is open. Opening a chat
 * stores the search text and scroll position in `folderListState`, and the next mount of this view
 * takes them up again.
 */
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import FolderPlus from 'lucide-react-native/icons/folder-plus';
import SquarePen from 'lucide-react-native/icons/square-pen';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { folderListState } from '@/chat/data/activeFolder';
import { type ChatRecord, useChatsInFolder } from '@/chat/data/chats';
import { assignChatToFolder, useChatFolders } from '@/chat/data/folders';
import { getChatExplorerCopy } from '@/chat/history/chatExplorer.copy';
import { getChatLibraryCopy } from '@/chat/history/chatLibrary.copy';
import { formatRowTime } from '@/chat/history/data/chatDates';
import { type ChatListRow, folderSections, toListRows, toSearchTerm } from '@/chat/history/data/chatSections';
import { logFailedMove } from '@/chat/history/data/historyAlerts';
import { getIosChatSurfacesCopy } from '@/i18n/chatSurfaces.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { haptics } from '@/services/device/system/haptics';
import { EmptyState } from '@/ui/controls/EmptyState';
import { IconButton } from '@/ui/controls/IconButton';
import { useNow } from '@/ui/hooks/useNow';
import { useToday } from '@/ui/hooks/useToday';
import type { ListHandle } from '@/ui/list/PagedList';
import { Row } from '@/ui/Row';
import { useChatTitle, useFolderSummary, useOptionsGesture } from '../ChatListParts';
import {
  ChatLine,
  ExplorerBar,
  ExplorerList,
  ExplorerSearch,
  ExplorerTitle,
} from '../explorer/ExplorerParts';
import { FolderDefaultContextsEditor } from './FolderDefaultContextsEditor';
import { type FolderOverlay, FolderOverlays } from './FolderOverlays';

type Props = {
  folderId: string;
  onSelectChat: (chatId: string) => void;
  /** Returns to the list of folders. */
  onClearFolder: () => void;
  onNewChatInFolder: () => void;
};

/**
 * With three chats there is no search field, with four there is. It also stays while it holds
 * text, so the user can still clear it if the folder shrinks.
 */
const MOST_CHATS_WITHOUT_SEARCH = 3;
/**
 * One shared array, so `chats` keeps its identity between renders while there is no data.
 */
const NO_CHATS: ChatRecord[] = [];

/** The chat screen shows this list instead of an empty conversation. */
export function FolderChatListView({ folderId, onSelectChat, onClearFolder, onNewChatInFolder }: Props) {
  const { t } = useLocalization();
  const { text } = useCopy(getIosChatSurfacesCopy);
  const { library, folderDefaults } = useCopy(getChatLibraryCopy);
  const labels = useCopy(getIosSurfaceLabelsCopy).chats;
  // The search text and scroll position from before the user opened a chat of this folder.
  const [listState] = useState(folderListState.snapshot);
  // Clears the stored state after the first render has read it, so it is used for one return only.
  // `listState` keeps the value for `onLoad`, which may run later.
  useEffect(() => folderListState.set(null), []);
  const [searchText, setSearchText] = useState(listState?.searchText ?? '');
  const list = useRef<ListHandle<ChatListRow>>(null);
  const [overlay, setOverlay] = useState<FolderOverlay | null>(null);
  // The chat whose row shows as busy while it is being taken out of the folder.
  const [removingId, setRemovingId] = useState<string | null>(null);

  const { data, isLoading, isError, refetch } = useChatsInFolder(folderId);
  const chats = data ?? NO_CHATS;
  const folder = useChatFolders().folders.find(({ id }) => id === folderId);
  // The fallback covers the time when the folder is not in the loaded list.
  const folderName = folder?.name ?? folderDefaults.folderFallback;
  const summary = useFolderSummary(chats.length, folder?.default_context_count);
  // `searchText` stays as typed for the field, while this form of it does the filtering and
  // decides which empty state shows.
  const query = toSearchTerm(searchText);
  const sections = folderSections(chats, query, library.dateGroups, useToday());

  // Assigning `null` takes the chat out of its folder without deleting it. A failed move is passed
  // to `logFailedMove`, so the busy mark is cleared in that case too.
  async function removeChat(chatId: string) {
    setRemovingId(chatId);
    await assignChatToFolder(chatId, null).catch(logFailedMove);
    // Clears only its own mark. If the user removes chat A and then chat B before A is done, the
    // end of A leaves the mark on B.
    setRemovingId((marked) => (marked === chatId ? null : marked));
  }

  // The subtitle waits for `data`, because `chats` is empty until then and the summary would speak
  // of 0 chats. The contexts editor needs the folder's record, so it is left out until that is
  // found.
  const header = (
    <>
      <ExplorerBar backLabel={text('folder.backToFolders')} onBack={onClearFolder}>
        <View style={styles.fill} />
        <IconButton
          icon={SquarePen}
          label={labels.newChatInFolder}
          haptic="mediumImpact"
          onPress={() => onNewChatInFolder()}
        />
        <IconButton
          icon={Ellipsis}
          label={t('sidebar.manageFolder')}
          haptic="selection"
          onPress={() => setOverlay({ name: 'folderMenu' })}
        />
      </ExplorerBar>
      <ExplorerTitle title={folderName} subtitle={data ? summary : null} />
      {folder && <FolderDefaultContextsEditor folder={folder} />}
      {(chats.length > MOST_CHATS_WITHOUT_SEARCH || searchText !== '') && (
        <ExplorerSearch value={searchText} onChangeText={setSearchText} placeholder={library.searchFolder} />
      )}
    </>
  );

  // Section headers appear only with two or more sections, as a single one has nothing to be told
  // apart from. An error counts only while there is no data, so a failed reload keeps the chats on
  // screen. The stored scroll position is applied in `onLoad`, when the list has rows to scroll
  // to, and without animation.
  return (
    <>
      <ExplorerList
        ref={list}
        showsCounts
        onLoad={() => listState && list.current?.scrollToOffset({ offset: listState.top, animated: false })}
        data={toListRows(sections, { withHeaders: sections.length > 1 })}
        source={{ isLoading, isError: isError && !data, refetch }}
        header={header}
        renderChat={(chat) => (
          <FolderChatRow
            chat={chat}
            isRemoving={chat.id === removingId}
            onPress={() => {
              // Has to come before `onSelectChat`, which may take this view off the screen and the
              // list handle with it. With "tax" in the search and the list scrolled by 480,
              // exactly these two values are restored. Without a handle the position is 0.
              folderListState.set({ searchText, top: list.current?.getAbsoluteLastScrollOffset() ?? 0 });
              onSelectChat(chat.id);
            }}
            onOptions={() => setOverlay({ name: 'chatOptions', chat })}
          />
        )}
        empty={
          query ? (
            <EmptyState title={library.noResults(searchText.trim())} description={library.searchFolder} />
          ) : (
            <EmptyFolder onNewChat={onNewChatInFolder} onAddChats={() => setOverlay({ name: 'addChats' })} />
          )
        }
      />
      <FolderOverlays
        {...{ overlay, setOverlay, folderId, folderName, chats }}
        onRemoveChat={removeChat}
        onDeleted={onClearFolder}
      />
    </>
  );
}

type RowProps = { chat: ChatRecord; isRemoving: boolean; onPress: () => void; onOptions: () => void };

/**
 * The options open from the gesture on the line and from the button at its end, both through
 * `openOptions`.
 */
function FolderChatRow({ chat, isRemoving, onPress, onOptions }: RowProps) {
  const localization = useLocalization();
  const time = formatRowTime(chat.updated_at, localization, useNow());
  const { text } = useCopy(getIosChatSurfacesCopy);
  const title = useChatTitle(chat);
  // Gives the haptic itself, since the gesture has no `haptic` prop; the button below sets none,
  // so that it isn't felt twice.
  const openOptions = () => {
    haptics.selection();
    onOptions();
  };

  return (
    <Row>
      <ChatLine
        {...useOptionsGesture(openOptions)}
        chat={chat}
        showsStar={chat.is_starred}
        time={time}
        accessibilityLabel={text('folder.openChat', { title })}
        onPress={onPress}
        style={styles.line}
      />
      <IconButton
        icon={Ellipsis}
        iconSize={18}
        color="mutedForeground"
        label={text('folder.chatOptions')}
        busy={isRemoving}
        onPress={openOptions}
      />
    </Row>
  );
}

/**
 * Stands in only when there is no search; a search without results gets its own message from the
 * list above.
 */
function EmptyFolder({ onNewChat, onAddChats }: { onNewChat: () => void; onAddChats: () => void }) {
  const { text } = useCopy(getIosChatSurfacesCopy);
  const { library } = useCopy(getChatLibraryCopy);
  const { addChats } = useCopy(getChatExplorerCopy);
  const labels = useCopy(getIosSurfaceLabelsCopy).chats;
  return (
    <EmptyState
      title={text('folder.emptyTitle')}
      description={text('folder.emptyDescription')}
      actions={[
        {
          icon: SquarePen,
          label: library.newChat,
          accessibilityLabel: labels.startNewChatInFolder,
          haptic: 'mediumImpact',
          onPress: () => onNewChat(),
        },
        {
          variant: 'outline',
          icon: FolderPlus,
          label: addChats,
          haptic: 'lightImpact',
          onPress: onAddChats,
        },
      ]}
    />
  );
}

/**
 * `fill` belongs to an empty view in the bar that pushes the two buttons to the far end. `line`
 * leaves the options button its own width.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  line: { flex: 1, paddingEnd: 4 },
});
