/*
 * Renders the projects above the library's saved assets: a heading with a link to the full list, a
 * card of rows and the heading for what follows. `useLibraryProjects` supplies the loaded projects
 * for a search, and `shown` limits how many of them are on screen. Pressing the button raises that
 * limit, and fetches a page only when no loaded project is hidden. The limit is stored with the
 * search and reload it belongs to, so a change of either resets it.
 */
import { router } from 'expo-router';
import ArrowUpRight from 'lucide-react-native/icons/arrow-up-right';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { libraryProjectTexts } from '@/library/libraryProjectTexts.copy';
import { projectReloads, reloadProjects, useLibraryProjects } from '@/library/projects/data/projectQueries';
import { LOAD_FAILED } from '@/library/projects/data/projectRequest';
import { useStore } from '@/services/createStore';
import { Card } from '@/ui/Card';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';
import { ErrorState } from '@/ui/ErrorState';
import { ListSpinner } from '@/ui/list/ListStates';
import { Row } from '@/ui/Row';
import { ProjectRow } from './ProjectRow';

const PROJECTS_PER_STEP = 8;

/** Shows the first few projects, and the heading of the list below them. */
export function LibraryProjectsSection({ search }: { search: string }) {
  const ui = useIosUiCopy(libraryProjectTexts);
  const { query, projects } = useLibraryProjects(search, { keepsPrevious: true });
  // A new search or a reload starts with the first few projects again.
  const listKey = `${useStore(projectReloads)} ${search}`;
  const [shown, setShown] = useState({ listKey, count: PROJECTS_PER_STEP });
  // State set during render makes React start over with the new count before anything is painted;
  // an effect could show the new list at the old length first. The condition is essential, as
  // setting the state on each render would never end.
  if (shown.listKey !== listKey) setShown({ listKey, count: PROJECTS_PER_STEP });
  const { count } = shown;
  // Zero or less means that nothing loaded is hidden. With 5 projects it is 5 − 8 = −3; with 20 it
  // is 12, and the button reads 'Show more (12)', or '(12+)' if a further page exists.
  const hiddenCount = projects.length - count;
  // A refetch doesn't count as loading: the list stays on screen, so that nothing below it moves.
  const isLoading = query.isLoading || query.isPlaceholderData || query.isFetchingNextPage;

  // Raises the limit even if a page must be fetched first, so that its rows appear on arrival.
  // With 20 loaded and 8 shown, 12 are hidden: the limit becomes 16 and nothing is fetched. With 8
  // loaded and shown, the limit also becomes 16, but the next page is requested.
  function showMore() {
    setShown({ listKey, count: count + PROJECTS_PER_STEP });
    if (hiddenCount <= 0) void query.fetchNextPage();
  }

  // Falsy if nothing is hidden and no page is left, which removes the button.
  const moreLabel =
    hiddenCount > 0
      ? `${ui('Show more')} (${hiddenCount}${query.hasNextPage ? '+' : ''})`
      : query.hasNextPage && ui('Load more');

  return (
    <View style={styles.section}>
      <Row style={styles.heading}>
        <Heading>{ui('Projects')}</Heading>
        <Button
          variant="plain"
          size="small"
          trailingIcon={ArrowUpRight}
          label={ui('See all')}
          accessibilityLabel={ui('See all projects')}
          onPress={() => router.push('/library-projects')}
        />
      </Row>
      <Card style={styles.box}>
        {query.isError && !isLoading ? (
          <ErrorState
            title={ui(LOAD_FAILED)}
            retryLabel={ui('Retry')}
            retrying={query.isFetching}
            onRetry={reloadProjects}
          />
        ) : null}
        {projects.slice(0, count).map((project, index) => (
          <ProjectRow key={project.id} project={project} first={index === 0} />
        ))}
        {projects.length === 0 && query.isSuccess && !isLoading ? (
          <Text size={14} color="mutedForeground" align="center" style={styles.none}>
            {ui(search ? 'No matching projects' : 'Your projects will appear here')}
          </Text>
        ) : null}
        {isLoading ? (
          <ListSpinner />
        ) : moreLabel ? (
          <Button variant="plain" label={moreLabel} onPress={showMore} />
        ) : null}
      </Card>
      <Heading>{ui('Saved assets')}</Heading>
    </View>
  );
}

const Heading = ({ children }: { children: string }) => (
  <Text role="heading" size={16} weight="semiBold" align="start">
    {children}
  </Text>
);

const styles = StyleSheet.create({
  section: { gap: 6, paddingBottom: 10 },
  heading: { justifyContent: 'space-between' },
  box: { gap: 0, padding: 0, marginBottom: 14, overflow: 'hidden' },
  none: { padding: 24 },
});
