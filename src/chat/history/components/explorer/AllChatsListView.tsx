/*
 * Lists all chats in sections, with a search field and a line that counts them. The search text is
 * local state, so typing here doesn't change the drawer's search. It goes to useSearchedChats,
 * whose chats are then grouped into sections and flattened into rows for ExplorerList. The same
 * result also feeds the subtitle, the footer and the paging.
 */
import { useState } from 'react';
import { getChatExplorerCopy } from '@/chat/history/chatExplorer.copy';
import { getChatLibraryCopy } from '@/chat/history/chatLibrary.copy';
import { formatChatAge } from '@/chat/history/data/chatDates';
import { allChatsSections, toListRows, toSearchTerm } from '@/chat/history/data/chatSections';
import { useSearchedChats } from '@/chat/history/data/useSearchedChats';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { EmptyState } from '@/ui/controls/EmptyState';
import { useNow } from '@/ui/hooks/useNow';
import { useToday } from '@/ui/hooks/useToday';
import { PagingFooter, toListSource, useFormatCount } from '../ChatListParts';
import { ChatLine, ExplorerBar, ExplorerList, ExplorerSearch, ExplorerTitle } from './ExplorerParts';

type Props = { onSelectChat: (chatId: string) => void; onBack: () => void };

/** This list shares its loaded pages with the drawer. */
export function AllChatsListView({ onSelectChat, onBack }: Props) {
  const { intlLocale } = useLocalization();
  const { library, folderPicker } = useCopy(getChatLibraryCopy);
  const { allChats } = useCopy(getChatExplorerCopy);
  const { common } = useCopy(getIosSurfaceLabelsCopy);
  const counted = useFormatCount();
  const [searchText, setSearchText] = useState('');
  const chats = useSearchedChats(searchText);
  const now = useNow();

  const { starredChats, unstarredChats, totalCount } = chats;
  // The normalized term decides between search and normal texts, while the text as typed stays in
  // the field.
  const query = toSearchTerm(searchText);
  const labels = { ...library.dateGroups, starred: library.starred };
  const rows = toListRows(allChatsSections({ starredChats, unstarredChats }, query, labels, useToday()));
  // Rows include section headers, so those are left out: 2 headers and 5 chats count as 5.
  const found = rows.filter(({ kind }) => kind === 'chat').length;
  const loadsAtEnd = true;
  // Passes true even when there are no rows, unlike the drawer, which passes whether it has some.
  const source = toListSource(chats, loadsAtEnd);
  // The count from the search is preferred, and a count of 0 is kept. Only when it is null or
  // undefined do the chats in the rows count instead.
  const results = chats.isLoading ? library.loadingMore : counted(library.results, chats.matchCount ?? found);
  // Without a query the subtitle gives the total count, which doesn't depend on how many rows are
  // loaded.
  const subtitle = query ? results : counted(folderPicker.chats, totalCount);

  // After a failure the subtitle is null, so no count is shown that may be wrong.
  return (
    <ExplorerList
      data={rows}
      source={source}
      onEndReachedThreshold={0.4}
      renderChat={(chat) => (
        <ChatLine
          chat={chat}
          time={formatChatAge(chat.updated_at, intlLocale, now)}
          onPress={() => onSelectChat(chat.id)}
        />
      )}
      header={
        <>
          <ExplorerBar backLabel={common.goBack} onBack={onBack} />
          <ExplorerTitle title={allChats} subtitle={source.isError ? null : subtitle} />
          <ExplorerSearch value={searchText} onChangeText={setSearchText} placeholder={library.searchChats} />
        </>
      }
      footer={<PagingFooter chats={chats} />}
      empty={
        <EmptyState
          title={query ? library.noResults(searchText.trim()) : library.noChats}
          description={query ? library.searchChats : library.startHint}
        />
      }
    />
  );
}
