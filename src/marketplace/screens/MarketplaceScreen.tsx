/*
 * Shows the marketplace as a grid with a header for browsing and searching, and a sheet for the
 * filters. The screen owns the browsing choices and the search text. The header and the sheet
 * report changes back to it, `useMarketplaceList` turns the choices into a query and rows, and
 * `PagedList` shows them. Typing reaches the query after a delay, while other choices reach it at
 * once.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { EmptyShelf } from '@/marketplace/components/shelves/EmptyShelf';
import {
  MarketplaceArtifactCard,
  MarketplaceContextCard,
  MarketplaceRecipeCard,
} from '@/marketplace/components/shelves/MarketplaceCards';
import { MarketplaceFilterSheet } from '@/marketplace/components/shelves/MarketplaceFilterSheet';
import { MarketplaceHeader } from '@/marketplace/components/shelves/MarketplaceHeader';
import {
  type Browsing,
  DEFAULT_BROWSING,
  describeFilters,
  withFilter,
  withoutFilters,
} from '@/marketplace/data/browsing';
import { type MarketplaceListRow, useMarketplaceList } from '@/marketplace/data/useMarketplaceList';
import { getMarketplaceCopy } from '@/marketplace/marketplace.copy';
import { getMarketplaceMobileCopy } from '@/marketplace/marketplaceMobile.copy';
import { reloadQueries } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { useUserInit } from '@/services/user/userInit';
import { useDebounced } from '@/ui/hooks/useDebounced';
import { useStateResetOnLeave } from '@/ui/hooks/useStateResetOnLeave';
import { ListSpinner } from '@/ui/list/ListStates';
import { type ListHandle, PagedList } from '@/ui/list/PagedList';
import { useGridColumns } from '@/ui/list/useGridColumns';
import { ScreenFrame } from '@/ui/ScreenFrame';

/**
 * Reloads all three kinds, so the other tabs don't keep old content after the user pulls to
 * refresh.
 */
const refreshShelves = () =>
  reloadQueries(queryKeys.recipes.all, queryKeys.contexts.communityAll(), queryKeys.artifacts.all);

/** Lists the recipes, contexts and artifacts that users have published. */
export function MarketplaceScreen() {
  const { locale } = useLocalization();
  const { title, artifact } = useCopy(getMarketplaceCopy);
  const { loadFailed } = useCopy(getMarketplaceMobileCopy);
  const enterprise = useUserInit().data?.enterprise;
  const columns = useGridColumns();
  // A card gets the wide layout when it has the row to itself.
  const wide = columns === 1;
  const [chosenBrowsing, setBrowsing] = useState(DEFAULT_BROWSING);
  const [searchText, setSearchText] = useState('');
  const [isFiltering, setFiltering] = useStateResetOnLeave(false);

  // Without an enterprise, its scope shows public content instead. The stored choice stays as it
  // is, so it applies again once the user's data arrives with an enterprise.
  const browsing: Browsing =
    chosenBrowsing.scope === 'enterprise' && !enterprise
      ? { ...chosenBrowsing, scope: 'public' }
      : chosenBrowsing;
  const filters = describeFilters(browsing, locale);
  // Trimmed before the delay, so "tea" followed by a space is still the same search. The query
  // changes once the text has been stable for 300 ms.
  const { query, rows } = useMarketplaceList(browsing, useDebounced(searchText.trim(), 300));

  // Scrolls up when the filters change, but not while the user types, as that would move the search field.
  const grid = useRef<ListHandle<MarketplaceListRow>>(null);
  // A string compares by content. The object can be a new one with the same choices, which would
  // scroll the list up for no reason.
  const browsingKey = JSON.stringify(browsing);
  useEffect(() => grid.current?.scrollToOffset({ offset: 0, animated: false }), [browsingKey]);

  // The header belongs to the list and scrolls with it. Row keys include the kind, as a recipe and
  // a context could have the same id. The sheet's changes start from `browsing`, so they build on
  // the scope that is really shown. The empty state gets the text as typed, without the delay.
  return (
    <ScreenFrame title={title} onRefresh={refreshShelves}>
      <PagedList
        ref={grid}
        data={rows}
        source={query}
        keyExtractor={({ kind, id }) => `${kind}:${id}`}
        renderItem={({ item }) => <RowCard row={item} wide={wide} />}
        numColumns={columns}
        gap={12}
        inset={16}
        onEndReachedThreshold={0.35}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.grid}
        header={
          <MarketplaceHeader
            browsing={browsing}
            onChange={setBrowsing}
            filters={filters}
            onOpenFilters={() => setFiltering(true)}
            searchText={searchText}
            onChangeSearch={setSearchText}
            isSearching={query.isPlaceholderData}
            enterprise={enterprise}
          />
        }
        loading={<ListSpinner />}
        failureTexts={{ title: loadFailed, retryLabel: artifact.retry }}
        empty={<EmptyShelf browsing={browsing} search={searchText.trim()} />}
      />
      <MarketplaceFilterSheet
        visible={isFiltering}
        filters={filters}
        onChange={(name, value) => setBrowsing(withFilter(browsing, name, value))}
        onReset={() => setBrowsing(withoutFilters(browsing))}
        onClose={() => setFiltering(false)}
      />
    </ScreenFrame>
  );
}

/**
 * The checks narrow the row's type, so the last line can only get an artifact. A new kind of row
 * fails to compile there until it has its own card.
 */
function RowCard({ row, wide }: { row: MarketplaceListRow; wide: boolean }) {
  if (row.kind === 'recipe') return <MarketplaceRecipeCard recipe={row.recipe} wide={wide} />;
  if (row.kind === 'context') return <MarketplaceContextCard context={row.context} wide={wide} />;
  return <MarketplaceArtifactCard artifact={row.artifact} wide={wide} />;
}

const styles = StyleSheet.create({ grid: { paddingBottom: 12 } });
