import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { canvasTexts } from '@/canvas/copy/canvasTexts.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { listAttachedLibraryProjects } from '@/library/projects/data/attachedProjects';
import type { LibraryProjectId } from '@/services/ids';
import { queryKeys } from '@/services/queryKeys';
import { shorten } from '@/services/shorten';
import { Text } from '@/ui/controls/Text';
import { UnderlinedTabs } from '@/ui/controls/UnderlinedTabs';
import { ErrorState } from '@/ui/ErrorState';
import { lazyPanel } from '@/ui/lazyPanel';
import { Waiting } from '@/ui/Waiting';

const ProjectFilesSession = lazyPanel(
  () => import('@/library/projects/components/ProjectFilesSession'),
  'ProjectFilesSession',
);

const LONGEST_TITLE = 30;

type Props = { chatId: string | null; sourceProjectId?: LibraryProjectId | null };

/** The library's projects that are attached to a chat, and the files of one. Give it a key of its two ids. */
export function CanvasProjectView({ chatId, sourceProjectId }: Props) {
  const text = useIosUiCopy(canvasTexts);
  const [chosenId, setChosenId] = useState(sourceProjectId);
  const {
    data: projects = [],
    isFetching,
    isError,
    refetch,
  } = useQuery({
    queryKey: queryKeys.canvas.projects(chatId),
    queryFn: ({ signal }) => listAttachedLibraryProjects(chatId ?? '', signal),
    enabled: chatId !== null,
    // Projects are attached elsewhere, so each showing asks anew.
    gcTime: 0,
    retry: false,
  });
  const listed =
    projects.find(({ id }) => id === chosenId) ??
    projects.find(({ is_primary }) => is_primary) ??
    projects[0];
  const selectedId = chatId === null ? chosenId : listed?.id;

  if (isFetching && !listed) return <Waiting />;
  // What is loaded stays: a file may be open.
  if (isError && !selectedId)
    return (
      <ErrorState
        variant="screen"
        title={text('Project files could not be loaded. Please retry.')}
        onRetry={() => refetch()}
      />
    );
  if (!selectedId) return <Text style={styles.notice}>{text('No projects attached yet.')}</Text>;

  return (
    <>
      <UnderlinedTabs
        tabs={projects.map(({ id, title }) => ({
          key: id,
          label: shorten(title || text('Untitled project'), LONGEST_TITLE),
        }))}
        value={selectedId}
        onChange={setChosenId}
      />
      <ProjectFilesSession key={selectedId} projectId={selectedId} embedded />
    </>
  );
}

const styles = StyleSheet.create({ notice: { margin: 16 } });
