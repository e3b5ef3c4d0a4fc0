/*
 * Lists projects with a search and paging. Without a `chatId` the rows open a project; with one
 * they can attach it to that chat. The search text is passed to `useLibraryProjects` after a pause
 * in typing. Attaching is a mutation that records the new link on success and leaves the screen if
 * the user is still on it. One error state covers both loading and attaching, and `retry` works
 * out which of them to repeat.
 */
import { useMutation } from '@tanstack/react-query';
import { useIsFocused } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { libraryProjectTexts } from '@/library/libraryProjectTexts.copy';
import { ATTACH_FAILED, attachLibraryProject, showAttached } from '@/library/projects/data/attachedProjects';
import { reloadProjects, useLibraryProjects } from '@/library/projects/data/projectQueries';
import { LOAD_FAILED } from '@/library/projects/data/projectRequest';
import type { LibraryProjectId } from '@/services/ids';
import { shorten } from '@/services/shorten';
import { Button } from '@/ui/controls/Button';
import { EmptyState } from '@/ui/controls/EmptyState';
import { SearchField } from '@/ui/controls/SearchField';
import { Text } from '@/ui/controls/Text';
import { ErrorState } from '@/ui/ErrorState';
import { useDebounced } from '@/ui/hooks/useDebounced';
import { useIsStillActive } from '@/ui/hooks/useIsStillActive';
import { ListSpinner } from '@/ui/list/ListStates';
import { PagedList } from '@/ui/list/PagedList';
import { ScreenFrame } from '@/ui/ScreenFrame';
import { goBack } from '@/ui/ScreenHeader';
import { ProjectRow } from './ProjectRow';

const SEARCH_PAUSE_MS = 250;
/** A longer text stays in the field, but only this much of it is searched for. */
const MAX_SEARCH_LENGTH = 200;

/** Lists the user's projects, to open them or, with a `chatId`, to attach one to that chat. */
export function ProjectPicker({ chatId }: { chatId: string | null }) {
  const ui = useIosUiCopy(libraryProjectTexts);
  const [search, setSearch] = useState('');
  // The query is enabled only when the debounced text has caught up with the field, so 'map' typed
  // quickly is searched once, and not as 'm' and 'ma' before. The comparison uses the full text;
  // only the query gets the shortened one.
  const { query, projects } = useLibraryProjects(shorten(search, MAX_SEARCH_LENGTH, ''), {
    enabled: useDebounced(search, SEARCH_PAUSE_MS) === search,
  });
  // Checked when the request is done, not when it starts. If the user has moved on by then,
  // `goBack` would close a screen that has nothing to do with this one.
  const isStillHere = useIsStillActive(useIsFocused());
  const attaching = useMutation({
    // The fallback only satisfies the type: rows get `onAttach` only if there is a `chatId`, and
    // `retry` repeats only an earlier attempt.
    mutationFn: (projectId: LibraryProjectId) => attachLibraryProject(chatId ?? '', projectId),
    // The project is looked up because the mutation knows just its id. If a new search has removed
    // it from `projects` in the meantime, this step is skipped.
    onSuccess(_done, projectId) {
      const project = projects.find(({ id }) => id === projectId);
      if (chatId && project) showAttached(chatId, project);
    },
  });
  // Does nothing while an attachment is running, so that `attaching.variables` keeps naming the
  // project that the error state is about.
  const attach = (projectId: LibraryProjectId) =>
    attaching.isPending || attaching.mutate(projectId, { onSuccess: () => isStillHere() && goBack() });
  // `isPending` is also true for a disabled query without data. The typing pause therefore shows a
  // spinner, and not 'No matching projects' before the search has even run.
  const isLoading = query.isPending || query.isFetchingNextPage;
  // A loading error is hidden while the list is being fetched again. A failed attachment stays
  // visible until it is reset or tried again.
  const hasFailed = attaching.isError || (query.isError && !query.isFetching);

  function changeSearch(text: string) {
    setSearch(text);
    // The failed project may not be among the new results, so its error goes with the old search.
    if (attaching.isError) attaching.reset();
  }

  function retry() {
    // `variables` holds the id from the last `mutate`. The attachment is repeated only if that
    // project is still listed.
    const failedProject = attaching.isError && projects.find(({ id }) => id === attaching.variables);
    if (failedProject) return attach(failedProject.id);
    // Reached when loading failed, or when the project to attach is no longer listed. In the
    // second case the old error would otherwise stay on screen after the reload.
    attaching.reset();
    // If only a further page failed, just that page is requested, and the loaded ones stay. Any
    // other failure loads the projects again.
    return query.isFetchNextPageError ? query.fetchNextPage() : reloadProjects();
  }

  return (
    <ScreenFrame title={ui(chatId ? 'Attach a project' : 'Projects')}>
      <PagedList
        data={projects}
        inset={4}
        header={
          <View style={styles.top}>
            <SearchField
              value={search}
              onChangeText={changeSearch}
              placeholder={ui('Search projects and files…')}
              accessibilityLabel={ui('Search projects and files')}
            />
            <Text size={13} lineHeight={18} color="mutedForeground" align="start">
              {ui(
                chatId
                  ? 'Pick a project to bring into this chat. Its files stay shared with its other chats.'
                  : 'Tap a project to open it. Use ⋯ for files, a new chat, renaming and more.',
              )}
            </Text>
            {hasFailed ? (
              <ErrorState
                title={ui(attaching.isError ? ATTACH_FAILED : LOAD_FAILED)}
                retryLabel={ui('Retry')}
                onRetry={retry}
              />
            ) : null}
          </View>
        }
        keyExtractor={({ id }) => id}
        renderItem={({ item, index }) => (
          <ProjectRow
            key={item.id}
            project={item}
            first={index === 0}
            attach={
              chatId
                ? {
                    isAttached: item.chat_ids.includes(chatId),
                    isBusy: attaching.isPending,
                    onAttach: () => attach(item.id),
                  }
                : undefined
            }
          />
        )}
        empty={
          isLoading ? (
            <ListSpinner fillsScreen />
          ) : hasFailed ? null : (
            <EmptyState title={ui(search ? 'No matching projects' : 'Your projects will appear here')} />
          )
        }
        footer={
          isLoading
            ? projects.length > 0 && <ListSpinner />
            : query.hasNextPage && (
                <Button variant="plain" label={ui('Load more')} onPress={() => query.fetchNextPage()} />
              )
        }
      />
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({
  top: { gap: 10, paddingHorizontal: 12, paddingTop: 16, paddingBottom: 8 },
});
