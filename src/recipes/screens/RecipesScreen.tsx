/*
 * Shows the user's recipes as a grid with search, filters and recent runs above it. The screen
 * owns the search text and hands the trimmed term to `useRecipeLibrary`, which returns the cards
 * to show, the filters and the query's state. Everything above the grid is the list's header, so
 * it scrolls along with the cards. Choosing a filter goes from the pills up to the screen, which
 * updates the library and then moves the list to its top. Load errors appear in the header, above
 * any recipes that are still there.
 */
import Plus from 'lucide-react-native/icons/plus';
import Search from 'lucide-react-native/icons/search';
import X from 'lucide-react-native/icons/x';
import { useRef, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { moveFocusTo } from '@/services/device/input/moveFocusTo';
import { reloadQueries } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { EmptyState } from '@/ui/controls/EmptyState';
import { IconButton } from '@/ui/controls/IconButton';
import { SearchField } from '@/ui/controls/SearchField';
import { SectionLabel } from '@/ui/controls/SectionLabel';
import { Text } from '@/ui/controls/Text';
import type { TextInputHandle } from '@/ui/controls/TextInput';
import { ErrorState } from '@/ui/ErrorState';
import { type ListHandle, PagedList } from '@/ui/list/PagedList';
import { useGridColumns } from '@/ui/list/useGridColumns';
import { Row } from '@/ui/Row';
import { ScreenFrame } from '@/ui/ScreenFrame';
import type { RecipeRecord } from '../data/recipeRecord';
import { editRecipe } from '../data/recipeRoutes';
import { FilterPills } from '../library/FilterPills';
import { RecipeLibraryCard, RecipeSkeletonCards } from '../library/RecipeLibraryCard';
import { RunAgain } from '../library/RunAgain';
import { useRecipeLibrary } from '../library/useRecipeLibrary';
import { getRecipesTabCopy } from '../recipesTab.copy';

/**
 * The id `new` opens the editor without an existing recipe. The plus button and the empty state
 * share this function.
 */
const createRecipe = () => editRecipe('new');

/** The user's own recipes, below those that they ran last. */
export function RecipesScreen() {
  const { colors } = useTheme();
  const { text } = useCopy(getRecipesTabCopy);
  const labels = useCopy(getIosSurfaceLabelsCopy);
  // Null while the search is closed.
  const [searchText, setSearchText] = useState<string | null>(null);
  // An empty string is an open search without text, so compare with null here: a check for
  // truthiness would close the field as soon as the user deletes the last character.
  const isSearching = searchText !== null;
  // Spaces at the ends don't count: " tide " searches for "tide", and a text of spaces only gives
  // an empty term, which is the same as no search. The field itself keeps the untrimmed text, so
  // the user can type a space between two words.
  const term = searchText?.trim() ?? '';
  // Call this hook once and pass its result down, as for `LibraryHeader`. A second call would have
  // its own chosen filter, so the pills and the cards could disagree.
  const library = useRecipeLibrary(term);
  const { query } = library;
  // With large text or on a narrow screen, `useGridColumns` returns 1.
  const columns = Math.max(2, useGridColumns());
  // Typed by the item that the list renders; used to scroll when the filter changes.
  const list = useRef<ListHandle<RecipeRecord>>(null);
  const searchField = useRef<TextInputHandle>(null);

  // The new filter may leave far fewer cards, so the list goes back to offset 0. It jumps without
  // animation, since the cards on the way would belong to another selection.
  function chooseFilter(filter: string) {
    library.chooseFilter(filter);
    list.current?.scrollToOffset({ offset: 0, animated: false });
  }

  // Serves both the field's own clear button and the button of the empty state. It sets an empty
  // string, not null, so the search stays open and the field stays mounted to receive the focus.
  // That matters for the empty state, whose clear button goes away once the term is empty.
  function clearSearch() {
    setSearchText('');
    Keyboard.dismiss();
    moveFocusTo(searchField.current);
  }

  // The search button toggles between null and an empty string, so reopening the search starts
  // with an empty field. The header leaves out an error that concerns only the next page, because
  // the pages before it are loaded and still shown. `columns` goes to both the list and the
  // skeleton, so the placeholders match the grid that replaces them.
  return (
    <ScreenFrame
      name={text('title')}
      backLabel={labels.common.goBack}
      onRefresh={() => reloadQueries(queryKeys.recipes.all)}
      entrance="nudge"
      actions={
        <>
          <IconButton
            icon={Search}
            label={text(isSearching ? 'closeSearch' : 'search')}
            expanded={isSearching}
            {...(isSearching && { color: 'primary', fill: 'accentSoft' })}
            haptic="lightImpact"
            onPress={() => setSearchText(isSearching ? null : '')}
          />
          <IconButton
            icon={Plus}
            label={text('createRecipe')}
            color="primary"
            fill="accentSoft"
            onPress={createRecipe}
          />
        </>
      }
    >
      <PagedList
        ref={list}
        data={library.shown}
        source={query}
        numColumns={columns}
        gap={12}
        inset={20}
        drawDistance={450}
        onEndReachedThreshold={0.35}
        keyExtractor={({ id }) => id}
        // For another filter, the key repeats the cards' entrance.
        renderItem={({ item, index }) => (
          <RecipeLibraryCard key={library.activeFilter} recipe={item} index={index} />
        )}
        contentContainerStyle={styles.list}
        header={
          <View style={styles.header}>
            {isSearching && (
              <SearchField
                ref={searchField}
                autoFocus
                value={searchText}
                placeholder={text('searchPlaceholder')}
                clearLabel={text('clearSearch')}
                onChangeText={setSearchText}
                onClear={clearSearch}
              />
            )}
            {query.isError && !query.isFetchNextPageError && (
              <ErrorState
                title={text('failedToLoad')}
                error={query.error}
                retrying={query.isRefetching}
                onRetry={() => query.refetch()}
              />
            )}
            <LibraryHeader library={library} onChoose={chooseFilter} />
          </View>
        }
        loading={<RecipeSkeletonCards columns={columns} />}
        // The header shows these errors.
        failed={null}
        refreshFailed={null}
        empty={<NoRecipes term={term} onClearSearch={clearSearch} />}
        loadingMore={
          <Row gap={8} style={styles.more}>
            <ActivityIndicator color={colors.primary} />
            <Text size={13} color="mutedForeground">
              {text('loadMore')}
            </Text>
          </Row>
        }
      />
    </ScreenFrame>
  );
}

/**
 * Taking the type from the hook keeps the header in step with what the hook returns.
 */
type LibraryHeaderProps = {
  library: ReturnType<typeof useRecipeLibrary>;
  onChoose: (filter: string) => void;
};

/**
 * Shows the title, the recent runs, the number of recipes and the filters. The recent runs
 * disappear during a search, because the hook then returns an empty list for them.
 */
function LibraryHeader({ library, onChoose }: LibraryHeaderProps) {
  // `shown` has the loaded recipes that pass the search and filter, so its length can grow as
  // further pages load. The number stays blank during the first load, and after an error with
  // nothing to show, since a 0 would claim that the library is empty. If an error occurs while
  // recipes are shown, their number remains.
  const { query, recent, shown, pills } = library;
  const { text, formatNumber } = useCopy(getRecipesTabCopy);
  return (
    <>
      <View>
        <Text role="heading" size={34} lineHeight={44} weight="serif" align="start">
          {text('title')}
        </Text>
        <Text size={14} color="mutedForeground" align="start">
          {text('subtitle')}
        </Text>
      </View>
      {recent.length > 0 && <RunAgain recipes={recent} now={library.recentReadAt} />}
      <View style={styles.section}>
        <Row style={styles.ends}>
          <SectionLabel>{text('recipeLibrary')}</SectionLabel>
          <Text size={12} color="mutedForeground">
            {query.isLoading || (query.isError && shown.length === 0) ? '' : formatNumber(shown.length)}
          </Text>
        </Row>
        {pills.length > 0 && (
          <FilterPills filters={pills} active={library.activeFilter} onChoose={onChoose} />
        )}
      </View>
    </>
  );
}

/**
 * An empty list has two explanations. With a term, nothing matched, so the user is offered to
 * clear the search; without one, they are invited to create a recipe.
 */
function NoRecipes({ term, onClearSearch }: { term: string; onClearSearch: () => void }) {
  const { text } = useCopy(getRecipesTabCopy);
  return term ? (
    <EmptyState
      title={text('noRecipesForSearch', { query: term })}
      description={text('differentKeywords')}
      actions={[{ variant: 'outline', icon: X, label: text('clearSearch'), onPress: onClearSearch }]}
    />
  ) : (
    <EmptyState
      title={text('noRecipesCreated')}
      description={text('createFirstRecipe')}
      actions={[{ icon: Plus, label: text('createRecipe'), onPress: createRecipe }]}
    />
  );
}

/**
 * `ends` pushes the section's label and the number of recipes to opposite sides of their row.
 */
const styles = StyleSheet.create({
  list: { paddingBottom: 16 },
  header: { gap: 22, paddingBottom: 12 },
  section: { gap: 6 },
  ends: { justifyContent: 'space-between' },
  more: { justifyContent: 'center', padding: 16 },
});
