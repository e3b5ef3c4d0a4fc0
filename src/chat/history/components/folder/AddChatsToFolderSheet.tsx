/*
 * Lets the user add chats to a folder by pressing them in a searchable sheet, which stays open so
 * that several can be added in a row. `Candidates` searches for chats, passes a pressed one to
 * `onAdd` and records its progress in `tapped`. That record decides the icon of the row and also
 * keeps the row in the list once `existingChatIds` includes the chat.
 */
import Check from 'lucide-react-native/icons/check';
import Plus from 'lucide-react-native/icons/plus';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type ChatRecord, useChatCandidates } from '@/chat/data/chats';
import { useChatFolders } from '@/chat/data/folders';
import { getChatExplorerCopy } from '@/chat/history/chatExplorer.copy';
import { getChatLibraryCopy } from '@/chat/history/chatLibrary.copy';
import { reportOutcome } from '@/chat/history/data/historyAlerts';
import { getIosChatSurfacesCopy } from '@/i18n/chatSurfaces.copy';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { EmptyState } from '@/ui/controls/EmptyState';
import { ListRow } from '@/ui/controls/ListRow';
import { SearchField } from '@/ui/controls/SearchField';
import { useDebounced } from '@/ui/hooks/useDebounced';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { ListSpinner } from '@/ui/list/ListStates';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { SheetList } from '@/ui/sheet/SheetList';
import { LoadFailure, useChatTitle } from '../ChatListParts';
import { PICKER_SHEET } from './pickerSheet';

type ChoiceProps = { existingChatIds: string[]; onAdd: (chatId: string) => Promise<unknown> };
type Props = ChoiceProps & { isOpen: boolean; folderName: string; onClose: () => void };

/**
 * `choice` collects what is left of the props, `existingChatIds` and `onAdd`, and hands it to
 * `Candidates` unchanged.
 */
export function AddChatsToFolderSheet({ isOpen, folderName, onClose, ...choice }: Props) {
  const { addChats } = useCopy(getChatExplorerCopy);
  const { text } = useCopy(getIosChatSurfacesCopy);
  return (
    <BottomSheet
      {...PICKER_SHEET}
      opensWithFade
      visible={isOpen}
      onClose={onClose}
      title={addChats}
      description={folderName}
      closeLabel={text('folder.goBack')}
      scrolls={false}
    >
      <Candidates {...choice} />
    </BottomSheet>
  );
}

/**
 * `undefined` stands both for a chat that was not pressed and for one whose addition failed.
 */
type Progress = 'adding' | 'added' | undefined;

/** Unmounts with the sheet, which resets its state. */
function Candidates({ existingChatIds, onAdd }: ChoiceProps) {
  const { library } = useCopy(getChatLibraryCopy);
  const { allAdded } = useCopy(getChatExplorerCopy);
  const { folders } = useChatFolders();
  const [searchText, setSearchText] = useState('');
  // The search waits until typing has paused for 300 ms. Spaces alone become an empty query, so an
  // empty result then shows `allAdded` and not `noResults`.
  const query = useDebounced(searchText, 300).trim();
  const { data, isLoading, isError, refetch } = useChatCandidates(query);
  // The chats that the user has pressed. They stay in the list although they are in the folder now.
  const [tapped, setTapped] = useState<Record<string, Progress>>({});

  // The single flight covers the whole sheet and not one row: `isAdding` is passed to each
  // candidate as `isWaiting`.
  const [isAdding, add] = useSingleFlight(async (chatId: string) => {
    // Builds on the latest state, as the second call comes after an `await` and the `tapped` of
    // this render may be out of date by then.
    const mark = (progress: Progress) => setTapped((before) => ({ ...before, [chatId]: progress }));
    mark('adding');
    // After a failure the mark is taken away again, so the row gets its plus icon back and can be
    // pressed once more.
    mark((await reportOutcome(onAdd(chatId))) ? 'added' : undefined);
  });

  // A mark in `tapped` outranks this set. A chat that is in the folder and marked "added" stays
  // visible, while one that was there before and has no mark is filtered out.
  const existing = new Set(existingChatIds);
  return (
    <>
      <View style={styles.search}>
        <SearchField
          autoFocusOnDesktop
          value={searchText}
          onChangeText={setSearchText}
          placeholder={library.searchChats}
          clearLabel={library.clearSearch}
        />
      </View>
      <SheetList
        data={data?.filter(({ id }) => tapped[id] || !existing.has(id))}
        source={{ isLoading, isError: isError && !data, refetch }}
        keyExtractor={({ id }) => id}
        renderItem={({ item: chat }) => (
          <Candidate
            chat={chat}
            progress={tapped[chat.id]}
            folderName={folders.find(({ id }) => id === chat.folder_id)?.name}
            isWaiting={isAdding}
            onPress={() => add(chat.id)}
          />
        )}
        showsVerticalScrollIndicator={false}
        loading={<ListSpinner />}
        failed={<LoadFailure onRetry={refetch} />}
        empty={<EmptyState title={query ? library.noResults(query) : allAdded} titleProps={QUIET} />}
      />
    </>
  );
}

const QUIET = { size: 14, weight: 'regular', color: 'mutedForeground' } as const;

type CandidateProps = {
  chat: ChatRecord;
  progress: Progress;
  folderName?: string;
  /**
   * True for all rows while any chat is being added; `progress` tells which one it is.
   */
  isWaiting: boolean;
  onPress: () => void;
};

/**
 * The line with the current folder shows only before the chat is pressed, as it would be
 * misleading during and after the move.
 */
function Candidate({ chat, progress, folderName, isWaiting, onPress }: CandidateProps) {
  const { colors } = useTheme();
  const { folderPicker } = useCopy(getChatLibraryCopy);
  const title = useChatTitle(chat);
  // An added row is disabled at full opacity, so the check mark keeps its strength and only the
  // title turns grey. It is also left out of the busy state while another chat is being added.
  const isAdded = progress === 'added';
  // `none` is the key for an `undefined` progress, which can't be looked up by itself.
  const icons = {
    none: <Plus size={18} color={colors.mutedForeground} />,
    adding: <ActivityIndicator color={colors.primary} />,
    added: <Check size={18} color={colors.primary} />,
  };

  return (
    <ListRow
      label={title}
      accessibilityLabel={title}
      labelProps={{ numberOfLines: 1, color: isAdded ? 'mutedForeground' : 'foreground' }}
      description={folderName && !progress ? folderPicker.currentlyIn(folderName) : null}
      trailing={icons[progress ?? 'none']}
      disabled={isAdded}
      disabledOpacity={1}
      busy={isWaiting && !isAdded}
      onPress={onPress}
    />
  );
}

const styles = StyleSheet.create({ search: { paddingHorizontal: 12, paddingBottom: 8 } });
