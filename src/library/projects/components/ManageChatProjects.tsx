/*
 * Builds the screen on which a chat's attached projects are opened, visited, detached or made
 * primary. The list is a query, and one mutation serves both kinds of change: on success it edits
 * the cached list and then has it fetched again, so the cards follow the cache and hold no copy of
 * their own. Attaching is left to the `/library-projects` route.
 */
import { useMutation, useQuery } from '@tanstack/react-query';
import { router } from 'expo-router';
import FolderPlus from 'lucide-react-native/icons/folder-plus';
import { StyleSheet, View } from 'react-native';
import { requestProjectCanvas } from '@/canvas/stores/projectRequests';
import { useIosUiCopy } from '@/i18n/uiText';
import { libraryProjectTexts } from '@/library/libraryProjectTexts.copy';
import {
  type AttachedProject,
  attachedProjectsQuery,
  CHANGE_FAILED,
  changeLibraryProjectLink,
} from '@/library/projects/data/attachedProjects';
import { openProjectFiles } from '@/library/projects/data/projectRoutes';
import { openWebPage } from '@/services/device/pages/webPage';
import type { LibraryProjectId } from '@/services/ids';
import { queryClient } from '@/services/queryClient';
import { Card } from '@/ui/Card';
import { Button, type ButtonProps } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';
import { ErrorState } from '@/ui/ErrorState';
import { ListSpinner } from '@/ui/list/ListStates';
import { Row } from '@/ui/Row';
import { ScreenFrame } from '@/ui/ScreenFrame';
import { goBack } from '@/ui/ScreenHeader';
import { ScreenScroll } from '@/ui/ScreenScroll';

/** Library projects are the files and websites on which a chat works. */
export function ManageChatProjects({ chatId }: { chatId: string }) {
  const ui = useIosUiCopy(libraryProjectTexts);
  return (
    <ScreenFrame title={ui('Projects in this chat')}>
      <ScreenScroll contentContainerStyle={styles.content}>
        <View style={styles.texts}>
          <Text role="heading" size={16} weight="semiBold" align="start">
            {ui('Attached to this chat')}
          </Text>
          <Text size={13} lineHeight={18} color="mutedForeground" align="start">
            {ui('New work uses the primary project unless you choose another. Detaching keeps its files.')}
          </Text>
        </View>
        <AttachedLibraryProjects chatId={chatId} />
        <Button
          variant="outline"
          icon={FolderPlus}
          label={ui('Attach a project')}
          onPress={() => router.push({ pathname: '/library-projects', params: { chatId, mode: 'attach' } })}
        />
      </ScreenScroll>
    </ScreenFrame>
  );
}

/**
 * Keeps loading and failure apart from the frame around it: the heading and 'Attach a project'
 * stay in place whatever state the list is in.
 */
function AttachedLibraryProjects({ chatId }: { chatId: string }) {
  const ui = useIosUiCopy(libraryProjectTexts);
  // The mutation below must write to the very key from which `useQuery` reads. Taking it from the
  // same function keeps the two in step.
  const { queryKey } = attachedProjectsQuery(chatId);
  const { data: projects, isLoading, isFetching, isError, refetch } = useQuery(attachedProjectsQuery(chatId));
  // Shared by all cards and both actions, so `isPending` disables each 'Make primary' and 'Detach'
  // button until the running change is done.
  const change = useMutation({
    mutationFn: ({ id, action }: { id: LibraryProjectId; action: 'primary' | 'detach' }) =>
      changeLibraryProjectLink(chatId, id, action),
    // The cache is touched only after the change has succeeded, so a failure has nothing to roll
    // back.
    onSuccess(_done, { id, action }) {
      // Updates the cards without waiting for the refetch. Making B primary among A, B and C sets
      // the flags to false, true, false, so at most one project is marked. Detaching only removes
      // an entry: if that was the primary project, no other is marked until the list has been
      // fetched again. Without a cached list the result is undefined, and `setQueryData` then
      // writes nothing.
      queryClient.setQueryData<AttachedProject[]>(queryKey, (list) =>
        action === 'detach'
          ? list?.filter((project) => project.id !== id)
          : list?.map((project) => ({ ...project, is_primary: project.id === id })),
      );
      // Replaces the edited list with a fetched one. The promise isn't returned, as the mutation
      // would otherwise stay pending, and the buttons disabled, until the refetch is done.
      void queryClient.invalidateQueries({ queryKey });
    },
  });

  // The failed change isn't sent again. It has to be reset because its error takes precedence in
  // the title and would keep the message on screen even after the list has loaded.
  function reload() {
    change.reset();
    void refetch();
  }

  // The request has to be in the store before this screen goes back, since the canvas isn't part
  // of it.
  function openInCanvas(projectId: LibraryProjectId, title: string) {
    requestProjectCanvas({ chatId, projectId, title });
    goBack();
  }

  return (
    <>
      {isLoading ? <ListSpinner /> : null}
      {isError || change.isError ? (
        <ErrorState
          title={ui(change.isError ? CHANGE_FAILED : 'Attached projects could not be loaded. Please retry.')}
          retryLabel={ui('Reload projects')}
          retrying={isFetching}
          onRetry={reload}
        />
      ) : null}
      {projects?.length === 0 && !isError ? (
        <Text color="mutedForeground" align="start">
          {ui('No projects attached yet.')}
        </Text>
      ) : null}
      {projects?.map(({ id, is_primary, site, ...project }) => {
        // Also names the card's group for screen readers, which would otherwise meet the same
        // 'Open', 'Files' and 'Detach' on card after card.
        const title = project.title ?? ui('Untitled project');
        return (
          <Card key={id} role="group" aria-label={title} style={styles.project}>
            <Text weight="semiBold" align="start">
              {title}
            </Text>
            <Row gap={6} style={styles.actions}>
              <Action label={ui('Open')} onPress={() => openInCanvas(id, title)} />
              <Action label={ui('Files')} onPress={() => openProjectFiles({ projectId: id, title })} />
              {site ? (
                <Action
                  label={ui('Visit site')}
                  accessibilityLabel={`${ui('Visit site')}: ${title}`}
                  onPress={() => openWebPage(site.url).catch(() => {})}
                />
              ) : null}
              <Action
                label={ui(is_primary ? 'Primary project' : 'Make primary')}
                disabled={change.isPending || is_primary}
                onPress={() => change.mutate({ id, action: 'primary' })}
              />
              <Action
                label={ui('Detach')}
                disabled={change.isPending}
                onPress={() => change.mutate({ id, action: 'detach' })}
              />
            </Row>
          </Card>
        );
      })}
    </>
  );
}

/**
 * The fixed props come after the spread, so a caller can't override the variant, size or style.
 */
const Action = (button: ButtonProps) => (
  <Button {...button} variant="plain" size="small" style={styles.action} />
);

const styles = StyleSheet.create({
  content: { gap: 12, padding: 16 },
  texts: { gap: 4 },
  project: { gap: 2, paddingBottom: 4 },
  actions: { flexWrap: 'wrap', marginHorizontal: -6 },
  action: { minHeight: 44, paddingHorizontal: 6 },
});
