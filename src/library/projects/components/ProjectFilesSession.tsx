/*
 * Lets the user browse a project's files and read one of them. `useOpenFile` holds the open file,
 * and null means that the list is shown. Rows, links, retry and the back button go through `open`,
 * which clears a chat failure and notes whether the list led to the file before it sets it.
 * Failures of the chat, the file and the list share one error state. Embedded, only this content
 * is rendered; otherwise it gets a header that can start a chat.
 */
import { useQuery } from '@tanstack/react-query';
import MessageSquare from 'lucide-react-native/icons/message-square';
import { use, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { MediaGate } from '@/chat/messages/components/images/MediaGate';
import { useIosUiCopy } from '@/i18n/uiText';
import { libraryProjectTexts } from '@/library/libraryProjectTexts.copy';
import {
  entryFile,
  LIST_FILES_FAILED,
  type LibraryProjectFile,
  listLibraryProjectFiles,
  OPEN_FILE_FAILED,
} from '@/library/projects/data/projectFiles';
import { ALWAYS_REFETCH } from '@/library/projects/data/projectRequest';
import { useFailureText } from '@/library/projects/data/useFailureText';
import { CHAT_FAILED, useOpenChat } from '@/library/projects/data/useOpenChat';
import { type FileChoice, useOpenFile } from '@/library/projects/data/useOpenFile';
import { letBackButtonCloseLayers } from '@/services/device/screen/backButton';
import type { LibraryProjectId } from '@/services/ids';
import { normalizeForSearch } from '@/services/normalizeForSearch';
import { queryKeys } from '@/services/queryKeys';
import { Button } from '@/ui/controls/Button';
import { EmptyState } from '@/ui/controls/EmptyState';
import { ListRow } from '@/ui/controls/ListRow';
import { SearchField } from '@/ui/controls/SearchField';
import { ErrorState } from '@/ui/ErrorState';
import { ListSpinner } from '@/ui/list/ListStates';
import { PagedList } from '@/ui/list/PagedList';
import { IsScreenOnTop, useLayerBack } from '@/ui/overlay/layers';
import { StickyHead } from '@/ui/ScreenContent';
import { ScreenFrame } from '@/ui/ScreenFrame';
import { ProjectFileView } from './ProjectFileView';

type Props = {
  projectId: LibraryProjectId;
  title?: string | null;
  /** Hides the header, and with it the button for a new chat. */
  embedded?: boolean;
  /** Opens the project's main file as soon as the list has loaded. */
  autoOpenEntry?: boolean;
};

/** Shows the files of a library project: their list, or one of them. Use the project's id as its `key`. */
export function ProjectFilesSession({ projectId, title, embedded = false, autoOpenEntry = false }: Props) {
  const ui = useIosUiCopy(libraryProjectTexts);
  const failureText = useFailureText();
  const chat = useOpenChat({ id: projectId, title: title ?? null, site: null });
  const [file, setFile] = useOpenFile(projectId);
  // Kept here and not beside the search field, which is gone while a file is open, so the text is
  // still there on the way back to the list.
  const [filter, setFilter] = useState('');
  const list = useQuery({
    ...ALWAYS_REFETCH,
    queryKey: queryKeys.library.files(projectId),
    // The signal lets TanStack Query cancel the request when its result is no longer needed.
    queryFn: ({ signal }) => listLibraryProjectFiles(projectId, signal),
  });

  // Turns false for good at the first loaded list, so that going back to the list doesn't open the
  // main file again. The prop is read only on the first render, which is one reason for the `key`.
  const [awaitsEntry, setAwaitsEntry] = useState(autoOpenEntry);
  // The flag is cleared before the main file is looked up, so a project without one stays on its
  // list. `setFile` is used instead of `open`, as the user hasn't chosen this file in the list:
  // `isFromList` stays false and the back button isn't led there.
  if (awaitsEntry && list.data) {
    setAwaitsEntry(false);
    const path = entryFile(list.data);
    if (path) setFile({ path });
  }

  // Whether the open file was chosen in the list, so that the back button leads there.
  const [isFromList, setFromList] = useState(false);
  // A row tapped in the list finds `file` null and sets the flag. Switching that file to its
  // source keeps the flag, since `isFromList` is already true. For a main file that opened by
  // itself, the same switch keeps it false. Going back to the list passes null and clears it.
  function open(choice: FileChoice | null) {
    chat.clearFailure();
    setFromList(choice !== null && (file === null || isFromList));
    setFile(choice);
  }
  // While another screen is on top, this one registers no back handler, so that the button acts on
  // what the user sees.
  const leadsToList = use(IsScreenOnTop) && isFromList;
  useLayerBack(leadsToList ? () => open(null) : null);
  useEffect(() => (leadsToList ? letBackButtonCloseLayers() : undefined), [leadsToList]);

  /** Loads the open file again, or else the list. */
  function retry() {
    // Only path and view are passed on, without the status and error of the last attempt. With no
    // file open, this passes null, which still clears a chat failure before the list is fetched.
    // The chat itself isn't started again here.
    open(file && { path: file.path, view: file.view });
    if (!file) void list.refetch();
  }

  function findFailureMessage() {
    // The order matters: a chat failure comes before all else, and an open file hides an error of
    // the list, which the user isn't looking at.
    if (chat.hasFailed) return ui(CHAT_FAILED);
    if (file) return file.status === 'failed' ? failureText(file.error, OPEN_FILE_FAILED) : null;
    return list.isError ? ui(LIST_FILES_FAILED) : null;
  }

  const message = findFailureMessage();
  const failure = message ? (
    <ErrorState
      variant="screen"
      title={message}
      retryLabel={ui('Retry')}
      retrying={!file && list.isFetching}
      onRetry={retry}
    />
  ) : null;
  // Normalised in the same way as the paths it is compared with. The whole path is searched, so
  // the name of a folder finds the files inside it.
  const searchText = normalizeForSearch(filter.trim());

  const content = file ? (
    <ProjectFileView file={file} failure={failure} onOpen={open} />
  ) : (
    <StickyHead
      head={
        <View style={styles.search}>
          <SearchField
            value={filter}
            onChangeText={setFilter}
            accessibilityLabel={ui('Search project files')}
            placeholder={ui('Search filenames or folders…')}
          />
        </View>
      }
    >
      {failure}
      {list.isLoading ? <ListSpinner /> : null}
      {list.data ? (
        <PagedList
          data={list.data.filter(({ path }) => normalizeForSearch(path).includes(searchText))}
          inset={4}
          keyExtractor={({ path }) => path}
          renderItem={({ item }) => <FileRow file={item} onPress={() => open({ path: item.path })} />}
          empty={failure ? null : <EmptyState title={ui(filter ? 'No matching files.' : 'No files yet.')} />}
        />
      ) : null}
    </StickyHead>
  );

  if (embedded) return <View style={styles.fill}>{content}</View>;
  return (
    <ScreenFrame
      title={title || ui('Project files')}
      actions={
        <Button
          variant="plain"
          size="small"
          icon={MessageSquare}
          label={ui('New chat')}
          accessibilityLabel={ui('New chat with this project')}
          disabled={chat.isOpening}
          disabledOpacity={0.6}
          onPress={chat.open}
          style={styles.newChat}
        />
      }
    >
      {/* An agent has written these files. The sites allowed for its documents are remembered by project. In the canvas,
          the chat's gate is around them. */}
      <MediaGate chatId={projectId} isBlocking>
        {content}
      </MediaGate>
    </ScreenFrame>
  );
}

/**
 * Sizes are rounded up, so that a small file doesn't read 0 KB: 1 byte gives 1 KB, and 1,025 bytes
 * give 2 KB.
 */
const FileRow = ({ file, onPress }: { file: LibraryProjectFile; onPress: () => void }) => (
  <ListRow
    label={file.name}
    description={`${file.path} · ${Math.ceil(file.bytes / 1024)} KB`}
    chevron
    onPress={onPress}
  />
);

const styles = StyleSheet.create({
  fill: { flex: 1 },
  search: { padding: 16, paddingBottom: 8 },
  newChat: { paddingHorizontal: 8 },
});
