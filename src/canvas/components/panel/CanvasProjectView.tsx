/*
 * Loads the projects attached to a chat, picks one and shows its files below a row of project
 * tabs. The choice is derived on each render from the loaded list and the last chosen id, so it
 * stays valid when the list changes. Without a chat no list is loaded, and the given project is
 * shown directly.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { canvasTexts } from '@/canvas/copy/canvasTexts.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { listAttachedLibraryProjects } from '@/library/projects/data/attachedProjects';
import type { LibraryProjectId } from '@/services/ids';
import { queryKeys } from '@/services/queryKeys';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { DelayedSpinner } from '@/ui/DelayedSpinner';
import { ErrorState } from '@/ui/ErrorState';
import { lazyPanel } from '@/ui/lazyPanel';
import { SideScroll } from '@/ui/SideScroll';

/**
 * Loaded lazily, so the code of the file session is fetched separately from this view.
 */
const ProjectFilesSession = lazyPanel(
  () => import('@/library/projects/components/ProjectFilesSession'),
  'ProjectFilesSession',
);

type Props = { chatId: string | null; sourceProjectId?: LibraryProjectId | null };

/** Shows the library projects of a chat, and the files of one of them. Its `key` must contain both ids. */
export function CanvasProjectView({ chatId, sourceProjectId }: Props) {
  const { colors } = useTheme();
  const text = useIosUiCopy(canvasTexts);
  // `sourceProjectId` counts just on the first render, as the initial state. A later change of the
  // prop has no effect without a new `key`.
  const [chosenId, setChosenId] = useState(sourceProjectId);
  const {
    data: projects = [],
    isFetching,
    isError,
    refetch,
  } = useQuery({
    queryKey: queryKeys.canvas.projects(chatId),
    // The empty string satisfies the parameter's type; with a null chat the query is disabled and
    // doesn't run by itself.
    queryFn: ({ signal }) => listAttachedLibraryProjects(chatId ?? '', signal),
    enabled: chatId !== null,
    // Projects are attached in other places, so this loads the list each time it is shown.
    gcTime: 0,
    retry: false,
  });
  // The chosen project wins, then the primary one, then the first. With projects A and B, B
  // primary and a chosen id that matches neither, B is selected. An empty list gives undefined.
  const selectedProject =
    projects.find(({ id }) => id === chosenId) ??
    projects.find(({ is_primary }) => is_primary) ??
    projects[0];
  // With no chat there is no list to check against, so the chosen id is used as it is.
  const selectedId = chatId === null ? chosenId : selectedProject?.id;

  // The spinner is for a load with nothing to show yet. During a reload the selected project
  // remains, and replacing it here would unmount its open file.
  if (isFetching && !selectedProject) return <DelayedSpinner />;
  // If a reload fails, the projects stay on screen: a file may be open.
  if (isError && !selectedId)
    return (
      <ErrorState
        variant="screen"
        title={text('Project files could not be loaded. Please retry.')}
        onRetry={() => refetch()}
      />
    );
  // Reached when the list is empty, or when there is neither a chat nor a given project.
  if (!selectedId) return <Text style={styles.notice}>{text('No projects attached yet.')}</Text>;

  // Not `UnderlinedTabs`, which look different from this design.
  return (
    <>
      <SideScroll role="tablist" contentContainerStyle={styles.tabs}>
        {projects.map(({ id, title }) => (
          <Pressable
            key={id}
            role="tab"
            selected={id === selectedId}
            onPress={() => setChosenId(id)}
            style={[styles.tab, { borderColor: id === selectedId ? colors.primary : 'transparent' }]}
          >
            <Text weight="medium" color={id === selectedId ? 'primary' : 'foreground'} numberOfLines={1}>
              {title || text('Untitled project')}
            </Text>
          </Pressable>
        ))}
      </SideScroll>
      <ProjectFilesSession key={selectedId} projectId={selectedId} embedded />
    </>
  );
}

const styles = StyleSheet.create({
  notice: { margin: 16 },
  tabs: { gap: 16, paddingHorizontal: 12 },
  tab: { minHeight: 44, maxWidth: 240, justifyContent: 'center', borderBottomWidth: 2 },
});
