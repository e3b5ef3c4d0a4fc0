/*
 * Draws the apps tab of the live source sheet: a choice of drive, and below it either a card for
 * connecting or a searchable list of files and folders. Which of the two appears depends on
 * whether the chosen drive has an account. The service, search text, kind and selection belong to
 * the `apps` object passed in, so they outlast the parts drawn here. The list turns these inputs
 * into a paged request and reports each tap back to that object.
 */
import { keepPreviousData, useInfiniteQuery } from '@tanstack/react-query';
import ExternalLink from 'lucide-react-native/icons/external-link';
import HardDrive from 'lucide-react-native/icons/hard-drive';
import Layers from 'lucide-react-native/icons/layers';
import Search from 'lucide-react-native/icons/search';
import { Section } from '@/contexts/components/own/DetailPieces';
import { getContextDetailCopy } from '@/contexts/data/contextDetailCopy';
import { discoverServiceSource } from '@/contexts/data/live/liveSources';
import { useCopy } from '@/i18n/useCopy';
import { CardMeta } from '@/marketplace/components/CardParts';
import type { ContextId } from '@/services/ids';
import { Card } from '@/ui/Card';
import { Button } from '@/ui/controls/Button';
import { EmptyState } from '@/ui/controls/EmptyState';
import { ListRow } from '@/ui/controls/ListRow';
import { SearchField } from '@/ui/controls/SearchField';
import { Text } from '@/ui/controls/Text';
import { useDebounced } from '@/ui/hooks/useDebounced';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { joinPages } from '@/ui/list/listSource';
import { Row } from '@/ui/Row';
import { Tag } from '@/ui/Tag';
import { FilledChip, ProblemCard, SourceTile } from './sourcePieces';
import { type AppSources, DRIVES } from './useAppSources';

type Props = { projectId: ContextId; apps: AppSources };

/** Lets the user choose files and folders of a connected drive, or connect a drive first. */
export function AppSourceForm({ projectId, apps }: Props) {
  const { text, sourceType } = useCopy(getContextDetailCopy);
  // The key mounts the list anew for another account, so results kept from the previous one can't
  // show under the new one.
  return (
    <>
      <Section label={text('source.app')}>
        <Row gap={8}>
          {DRIVES.map((drive) => (
            <FilledChip
              key={drive}
              icon={HardDrive}
              label={sourceType(drive)}
              selected={drive === apps.service}
              onPress={() => apps.choose(drive)}
            />
          ))}
        </Row>
      </Section>
      {apps.accountId ? (
        <Discovery key={apps.accountId} projectId={projectId} apps={apps} accountId={apps.accountId} />
      ) : (
        <ConnectCard apps={apps} />
      )}
    </>
  );
}

/**
 * Covers three situations. Before any attempt it offers to connect. While connecting it shows a
 * busy button without an action. After an attempt, or with a connection pending, it offers another
 * try and a way to check again for an account that was connected in the meantime.
 */
function ConnectCard({ apps }: { apps: AppSources }) {
  const { text, sourceType } = useCopy(getContextDetailCopy);
  const [isRefreshing, refresh] = useSingleFlight(apps.refetch);
  const { isConnecting, isPending } = apps;
  const service = sourceType(apps.service);
  const isRetry = apps.wasAttempted || isPending;
  // The pending text differs from the first invitation, but both give way to the finishing text
  // while `isConnecting` is true.
  const body = isPending ? 'source.pending' : 'source.oauthDescription';

  return (
    <Card>
      <Text weight="semiBold" align="start">
        {text('source.connect', { service })}
      </Text>
      <Text size={13} color="mutedForeground" align="start">
        {text(isConnecting ? 'source.finishingDescription' : body, { service })}
      </Text>
      {isConnecting ? (
        <Button busy label={text('source.finishing')} />
      ) : (
        <Button
          icon={ExternalLink}
          label={text(isRetry ? 'action.tryAgain' : 'action.connect')}
          accessibilityLabel={text('source.connect', { service })}
          onPress={apps.connect}
        />
      )}
      {isRetry && !isConnecting ? (
        <Button
          variant="plain"
          size="small"
          label={text('source.alreadyConnected')}
          accessibilityLabel={text('a11y.refreshConnectionStatus')}
          busy={isRefreshing}
          onPress={() => refresh()}
        />
      ) : null}
    </Card>
  );
}

/**
 * Lists what the account offers for the current search and kind. The selection isn't limited to
 * the visible results: an item chosen under one search stays selected when the next search no
 * longer shows it.
 */
function Discovery({ projectId, apps, accountId }: Props & { accountId: string }) {
  const { text, sourceType, targetKind } = useCopy(getContextDetailCopy);
  const { service, kind } = apps;
  // Waits for a pause of 300 ms in typing before the request changes, so not every letter starts a
  // search. Trimming makes " plan " and "plan" the same request, and a search of spaces alone
  // becomes undefined, like no search at all.
  const query = useDebounced(apps.search, 300).trim() || undefined;
  const request = { source_type: service, connection_id: accountId, query, target_kind: kind };

  // With all inputs in the key, a late response doesn't replace the results for newer ones.
  const results = useInfiniteQuery({
    queryKey: ['live-source-discovery', projectId, request],
    // The first page has no cursor, and later ones pass on the cursor from the page before. The
    // signal lets a request be cancelled when its key is no longer in use.
    queryFn: ({ pageParam, signal }) =>
      discoverServiceSource(projectId, { ...request, cursor: pageParam }, signal).catch((error) => {
        const failure = pageParam ? 'Failed to load more discovery items' : 'Discovery failed';
        // A cancelled request is an ordinary result of typing on, so it isn't logged.
        if (!signal.aborted) console.warn(`[LiveSources] ${failure}:`, error);
        // Without throwing again, the catch would turn the failure into a page of undefined, and
        // no problem would be shown.
        throw error;
      }),
    initialPageParam: undefined as string | undefined,
    // Without a next cursor `hasNextPage` is false, which removes the button for loading more.
    getNextPageParam: ({ next_cursor }) => next_cursor,
    placeholderData: keepPreviousData,
    retry: false,
    gcTime: 0,
  });
  // While a new search runs, these are still the previous results, kept as placeholder data so
  // that the list doesn't flash empty.
  const items = joinPages(results.data, (page) => page.items);
  const searchLabel = text('source.search', { service: sourceType(service) });

  // The order matters. Fetching comes first, so a retry replaces the old error with the searching
  // line. An error comes before the empty state, so a failed search isn't presented as one without
  // matches. After a failed further page the loaded items remain, and the button below them can
  // try again.
  function state() {
    if (results.isFetching) return <CardMeta icon={Search} label={text('source.searching')} />;
    if (results.isError)
      return (
        <ProblemCard
          message={text(results.isFetchNextPageError ? 'source.failedLoadMore' : 'source.discoveryFailed')}
        />
      );
    return items.length === 0 ? <EmptyState title={text('source.noItems')} /> : null;
  }

  return (
    <>
      <SearchField
        placeholder={searchLabel}
        accessibilityLabel={searchLabel}
        value={apps.search}
        onChangeText={apps.setSearch}
      />
      <Row gap={8}>
        <FilledChip
          label={text('source.files')}
          accessibilityLabel={text('a11y.showFiles')}
          selected={kind === 'file'}
          onPress={() => apps.setKind('file')}
        />
        <FilledChip
          label={text('source.folders')}
          accessibilityLabel={text('a11y.showFolders')}
          selected={kind === 'folder'}
          onPress={() => apps.setKind('folder')}
        />
      </Row>
      {state()}
      {items.map((item) => {
        // Compares ids and not objects, because a repeated search delivers new objects for the
        // same items.
        const isSelected = apps.selection.some(({ id }) => id === item.id);
        // The whole item is passed to `toggle`, as the selection must be usable after the results
        // have changed.
        return (
          <Card key={item.id} tint={isSelected ? 'primary' : undefined} style={{ padding: 0 }}>
            <ListRow
              role="checkbox"
              icon={<SourceTile uri={item.icon_url} icon={Layers} />}
              label={item.title}
              description={item.subtitle}
              labelProps={{ numberOfLines: 1 }}
              descriptionProps={{ numberOfLines: 1 }}
              trailing={<Tag label={targetKind(item.target_kind) ?? ''} />}
              selected={isSelected}
              onPress={() => apps.toggle(item)}
            />
          </Card>
        );
      })}
      {results.hasNextPage && items.length > 0 ? (
        <Button
          variant="plain"
          label={text('source.loadMore')}
          accessibilityLabel={text('a11y.loadMoreResults')}
          busy={results.isFetching}
          onPress={() => results.fetchNextPage()}
        />
      ) : null}
    </>
  );
}
