/*
 * Shows the drawer's chats as one flat paged list in which each item is a section header, a chat
 * row or the title editor. The drawer store holds the shared state: search text, edited chat and
 * whether the starred section is collapsed. useRows turns that state and the loaded chats into
 * rows, and renderRow picks the component for each one. When the store's editedId changes, the
 * matching row becomes an editor, useEditorInView scrolls to it once the keyboard is up, and the
 * row takes the focus back afterwards.
 */
import MessageSquare from 'lucide-react-native/icons/message-square';
import Search from 'lucide-react-native/icons/search';
import SquarePen from 'lucide-react-native/icons/square-pen';
import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import type { ScrollViewProps, View } from 'react-native';
import { getChatLibraryCopy } from '@/chat/history/chatLibrary.copy';
import { type ChatListRow, drawerSections, toListRows, toSearchTerm } from '@/chat/history/data/chatSections';
import type { DrawerActions } from '@/chat/history/stores/drawerActions';
import { type DrawerStore, endTitleEditing } from '@/chat/history/stores/drawerState';
import { getIosChatSurfacesCopy } from '@/i18n/chatSurfaces.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { patch } from '@/services/watchStores';
import { EmptyState } from '@/ui/controls/EmptyState';
import { useToday } from '@/ui/hooks/useToday';
import { type ListHandle, PagedList } from '@/ui/list/PagedList';
import { LoadFailure, PagingFooter, type SidebarChats, toListSource } from '../ChatListParts';
import { ChatHistorySkeletonItems } from './ChatHistorySkeletonItems';
import { DrawerSectionHeader } from './DrawerSectionHeader';
import { ChatTitleEditor, SidebarChatRow } from './SidebarChatRow';

type Props = {
  drawer: DrawerStore;
  actions: DrawerActions;
  chats: SidebarChats;
  currentChatId: string | null;
  /**
   * While this is false, the list gets no rows and no footer, and a skeleton stands in for the
   * empty message.
   */
  isListReady: boolean;
  isKeyboardVisible: boolean;
  refreshControl: ScrollViewProps['refreshControl'];
  links: ReactNode;
  onOpenChat: (chatId: string) => void;
  onNewChat: () => void;
  onShowAllChats: () => void;
};

/**
 * One shared array, so the list's data keeps the same identity between renders while the list
 * isn't ready.
 */
const NO_ROWS: ChatListRow[] = [];

/** The chats in the drawer, whose titles can be searched and edited. */
export function DrawerList(props: Props) {
  const { drawer, actions, chats, currentChatId, isListReady, onOpenChat, onShowAllChats } = props;
  const searchText = useStore(drawer, (state) => state.searchText);
  const editedId = useStore(drawer, (state) => state.editedId);
  // Runs even while the list isn't ready, because useRows calls hooks and those must run in every
  // render.
  const allRows = useRows(drawer, chats, toSearchTerm(searchText));
  const rows = isListReady ? allRows : NO_ROWS;
  const list = useEditorInView(rows, editedId, props.isKeyboardVisible);

  // The row of an edited title gets the keyboard focus afterwards, when `editedId` is already null.
  const renamedRow = useRef<View>(null);
  // Remembers the last edited chat after editedId is cleared. If editedId goes from a to null,
  // this stays a, so row a can take the focus; it changes when another title is edited.
  const [renamedId, setRenamedId] = useState(editedId);
  // Setting state during render makes React render again at once, before the rows are drawn with
  // the old id. The comparison with renamedId stops this from looping.
  if (editedId && editedId !== renamedId) setRenamedId(editedId);

  const lists = [chats.starredChats, chats.unstarredChats];
  // Looks at the loaded chats, not at the rows, so it can be true while a search leaves no rows.
  // NoChats needs that difference.
  const hasChats = lists.some(({ length }) => length > 0);
  // The chat may have been deleted on another device, or just isn't loaded any more.
  const isEditedMissing = editedId && !lists.some((loaded) => loaded.some(({ id }) => id === editedId));
  // The store is changed in an effect, since rendering must not have side effects. The check uses
  // the loaded chats, so editing doesn't end just because rows is empty while the list isn't
  // ready.
  useEffect(() => {
    if (isEditedMissing) endTitleEditing(drawer);
  }, [drawer, isEditedMissing]);

  function renderRow({ item: row, index }: { item: ChatListRow; index: number }) {
    // The header that comes first in the list gets the link to all chats, whichever section it
    // belongs to. The toggle handler negates section.collapsed; a section where that is undefined
    // has no toggle in its header.
    if (row.kind === 'header') {
      return (
        <DrawerSectionHeader
          section={row.section}
          onToggle={() => patch(drawer, { isStarredCollapsed: !row.section.collapsed })}
          onShowAllChats={index === 0 ? onShowAllChats : undefined}
        />
      );
    }
    // The editor keeps the key of the row it replaces, so the list sees the same item in the same
    // place.
    if (row.key === editedId)
      return (
        <ChatTitleEditor
          key={row.key}
          drawer={drawer}
          chat={row.chat}
          nextFocus={renamedRow}
          onSubmit={actions.submitRename}
        />
      );
    // The ref goes to the row edited last. That row is back in the list when the editor
    // disappears, so renamedRow points at it when the focus is handed over.
    return (
      <SidebarChatRow
        ref={row.key === renamedId ? renamedRow : undefined}
        drawer={drawer}
        chat={row.chat}
        isActive={row.key === currentChatId}
        onOpen={onOpenChat}
      />
    );
  }

  // Used twice below: while the source is loading, and as the empty state until the list is ready.
  const skeleton = <ChatHistorySkeletonItems />;
  // A search may show matches while others are loading.
  const isLoadingMore = chats.isLoadingMore || (chats.isLoading && rows.length > 0);
  // After a failure nothing is known about the chats, so no message claims that there are none.
  // The header shows the failure with a retry button instead.
  const emptyState = chats.isError ? null : (
    <NoChats search={searchText.trim()} hasChats={hasChats} onNewChat={props.onNewChat} />
  );
  return (
    <PagedList
      ref={list}
      testID="drawer-list"
      data={rows}
      renderItem={renderRow}
      keyExtractor={({ key }) => key}
      getItemType={({ kind, key }) => (key === editedId ? 'editor' : kind)}
      source={toListSource(chats, rows.length > 0)}
      onEndReachedThreshold={0.45}
      keyboardDismissMode="interactive"
      refreshControl={props.refreshControl}
      inset={8}
      header={
        <>
          {props.links}
          {chats.isError && <LoadFailure onRetry={chats.refetch} />}
        </>
      }
      footer={isListReady && <PagingFooter chats={{ ...chats, isLoadingMore }} showsButton={hasChats} />}
      loading={skeleton}
      // The header reports failures.
      failed={null}
      refreshFailed={null}
      empty={isListReady ? emptyState : skeleton}
    />
  );
}

/**
 * The query must already have gone through toSearchTerm, as the caller does.
 */
function useRows(drawer: DrawerStore, { starredChats, unstarredChats }: SidebarChats, query: string) {
  const { t } = useLocalization();
  const { text } = useCopy(getIosChatSurfacesCopy);
  const { library } = useCopy(getChatLibraryCopy);
  const isStarredCollapsed = useStore(drawer, (state) => state.isStarredCollapsed);
  // The fixed labels come after the spread date groups, so they win if a key is the same.
  const labels = {
    ...library.dateGroups,
    starred: t('sidebar.starred'),
    starredMatches: text('drawer.starredMatches'),
    matches: text('drawer.matches'),
  };
  return toListRows(
    drawerSections({ starredChats, unstarredChats }, { query, isStarredCollapsed }, labels, useToday()),
  );
}

/** Scrolls to the title that is being edited, which the keyboard might cover. */
function useEditorInView(rows: ChatListRow[], editedId: string | null, isKeyboardVisible: boolean) {
  const list = useRef<ListHandle<ChatListRow>>(null);
  // An effect event reads the latest rows without being a dependency of the effect. Otherwise each
  // newly loaded page would scroll the list back to the editor. A chat that isn't in the rows
  // gives index -1 and nothing scrolls; position 0.5 is the middle of the visible area.
  const scrollTo = useEffectEvent((chatId: string) => {
    const index = rows.findIndex(({ key }) => key === chatId);
    if (index >= 0) void list.current?.scrollToIndex({ index, viewPosition: 0.5, animated: true });
  });
  // Editing may start before or after the keyboard appears, so the effect follows both values and
  // scrolls when both are set.
  useEffect(() => {
    if (isKeyboardVisible && editedId) scrollTo(editedId);
  }, [isKeyboardVisible, editedId]);
  return list;
}

type NoChatsProps = { search: string; hasChats: boolean; onNewChat: () => void };

/**
 * Tells a search without matches from a list without chats. With loaded chats and the search
 * "trip", it names the search term. With no loaded chats it says that there are none, whatever was
 * typed.
 */
function NoChats({ search, hasChats, onNewChat }: NoChatsProps) {
  const { library } = useCopy(getChatLibraryCopy);
  const labels = useCopy(getIosSurfaceLabelsCopy).chats;
  if (hasChats && search)
    return <EmptyState icon={Search} title={library.noResults(search)} description={library.searchChats} />;
  // The button for a new chat is left out while there is search text.
  return (
    <EmptyState
      icon={MessageSquare}
      title={library.noChats}
      description={library.startHint}
      actions={
        search
          ? []
          : [
              {
                icon: SquarePen,
                label: library.newChat,
                accessibilityLabel: labels.startNewChat,
                onPress: onNewChat,
              },
            ]
      }
    />
  );
}
