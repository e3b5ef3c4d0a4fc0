import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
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
  describeFilters,
  FIRST_BROWSING,
  withFilter,
  withoutFilters,
} from '@/marketplace/data/browsing';
import { type MarketplaceListRow, useShelf } from '@/marketplace/data/useShelf';
import { getMarketplaceCopy } from '@/marketplace/marketplace.copy';
import { useUserInit } from '@/services/user/userInit';
import { GradientBackground } from '@/theme/GradientBackground';
import { useDebounced } from '@/ui/hooks/useDebounced';
import { useIsCompact } from '@/ui/hooks/useLargeText';
import { ListSpinner } from '@/ui/list/ListStates';
import { askAgain, pausedByFailure } from '@/ui/list/listSource';
import { type ListHandle, PagedList } from '@/ui/list/PagedList';
import { useRefresh } from '@/ui/list/useRefresh';
import { ScreenHeader } from '@/ui/ScreenHeader';

export function MarketplaceScreen() {
  const { locale } = useLocalization();
  const { top, bottom } = useSafeAreaInsets();
  const { title } = useCopy(getMarketplaceCopy);
  const enterprise = useUserInit().data?.enterprise;
  const wide = useIsCompact();
  const [chosen, setBrowsing] = useState(FIRST_BROWSING);
  const [searchText, setSearchText] = useState('');
  const [isFiltering, setFiltering] = useState(false);

  const browsing: Browsing =
    chosen.scope === 'enterprise' && !enterprise ? { ...chosen, scope: 'public' } : chosen;
  const filters = describeFilters(browsing, locale);
  const { query, rows } = useShelf(browsing, useDebounced(searchText.trim(), 300));
  const refresh = useRefresh(query.refetch);

  // Other filters begin at the top. Typing doesn't: the search field scrolls with the grid.
  const grid = useRef<ListHandle<MarketplaceListRow>>(null);
  const listed = JSON.stringify(browsing);
  useEffect(() => grid.current?.scrollToOffset({ offset: 0, animated: false }), [listed]);

  return (
    <View style={[styles.screen, { paddingTop: top }]}>
      <GradientBackground />
      <ScreenHeader title={title} rightContent={refresh.button} />
      <View style={styles.shelf}>
        <PagedList
          ref={grid}
          // Not by the filters: a new list would take the focus from the tab that was chosen.
          key={String(wide)}
          data={rows}
          source={pausedByFailure(query)}
          refreshControl={refresh.control}
          keyExtractor={({ kind, id }) => `${kind}:${id}`}
          renderItem={({ item }) => <RowCard row={item} wide={wide} />}
          numColumns={wide ? 1 : 2}
          gap={12}
          inset={16}
          onEndReachedThreshold={0.35}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={{ paddingBottom: bottom + 12 }}
          header={
            <MarketplaceHeader
              browsing={browsing}
              onChange={setBrowsing}
              filters={filters}
              onOpenFilters={() => setFiltering(true)}
              searchText={searchText}
              onChangeSearch={setSearchText}
              enterprise={enterprise}
              failure={
                query.isError ? { isRetrying: query.isFetching, retry: () => void askAgain(query) } : null
              }
            />
          }
          loading={<ListSpinner />}
          failed={null}
          refreshFailed={null}
          empty={<EmptyShelf browsing={browsing} search={searchText.trim()} />}
        />
      </View>
      <MarketplaceFilterSheet
        visible={isFiltering}
        filters={filters}
        onChange={(name, value) => setBrowsing(withFilter(browsing, name, value))}
        onReset={() => setBrowsing(withoutFilters(browsing))}
        onClose={() => setFiltering(false)}
      />
    </View>
  );
}

function RowCard({ row, wide }: { row: MarketplaceListRow; wide: boolean }) {
  if (row.kind === 'recipe') return <MarketplaceRecipeCard recipe={row.recipe} wide={wide} />;
  if (row.kind === 'context') return <MarketplaceContextCard context={row.context} wide={wide} />;
  return <MarketplaceArtifactCard artifact={row.artifact} wide={wide} />;
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  shelf: { flex: 1, width: '100%', maxWidth: 680, alignSelf: 'center' },
});
