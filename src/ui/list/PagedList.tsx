import { FlashList, type FlashListProps, type FlashListRef, type ListRenderItem } from '@shopify/flash-list';
import { type ReactElement, type ReactNode, type Ref, use } from 'react';
import { StyleSheet, View } from 'react-native';
import { scrollDragProps } from '@/services/device/screen/scrollDrag';
import { column } from '../column';
import { ScreenContent, ScrollingHead } from '../ScreenContent';
import { ListCell } from './ListCell';
import { type FailureTexts, ListFailure, ListSpinner } from './ListStates';
import type { ListSource } from './listSource';
import { steadyColumn, steadyWidth } from './steadyWidth';
import { useNextPage } from './useNextPage';

export type ListHandle<Row> = FlashListRef<Row>;

type OwnedProps =
  `List${'Header' | 'Footer' | 'Empty'}Component` | 'onEndReached' | 'onRefresh' | 'refreshing';

export type PagedListProps<Row> = Omit<FlashListProps<Row>, OwnedProps> & {
  ref?: Ref<ListHandle<Row>>;
  /** Rows are recycled: state that a row keeps would show in another. Keep it outside, or key it by the row's id. */
  renderItem: ListRenderItem<Row>;
  keyExtractor: (row: Row, index: number) => string;
  /** Brings the states and the next pages. Without one the rows are all there is. */
  source?: ListSource;
  /** These scroll with the rows, and stay in every state. */
  header?: ReactNode;
  footer?: ReactNode;
  /** What stands in the place of rows while there are none. Loading and failure have defaults. */
  loading?: ReactElement | null;
  empty?: ReactElement | null;
  failed?: ReactElement | null;
  /** In place of the list's own words for its failures. Each shows where its rows are missing. */
  failureTexts?: FailureTexts;
  /** Below the rows while the next page loads, in place of the plain spinner. */
  loadingMore?: ReactElement;
  /** Above rows that couldn't be read again. Null where the screen says so itself. */
  refreshFailed?: ReactElement | null;
  /** Between rows, and between the columns of a grid. */
  gap?: number;
  /** Clear space at both sides. */
  inset?: number;
};

/**
 * Every long list and grid. It fills its parent, which must have a height; its rows keep to the column. Sections
 * are rows of another kind: `getItemType` tells the kinds apart, `stickyHeaderIndices` holds them at the top.
 */
export function PagedList<Row>(props: PagedListProps<Row>) {
  const { source, header, footer, loading, empty, failed, refreshFailed, loadingMore, ...others } = props;
  const { failureTexts, gap = 0, inset = 0, renderItem, contentContainerStyle, ...list } = others;
  const isEmpty = !list.data?.length;
  const onEndReached = useNextPage(source, isEmpty);
  const { refreshControl, bottom } = use(ScreenContent);

  // Each cell of a grid brings half a gap on either side.
  const margin = { paddingHorizontal: (list.numColumns ?? 1) > 1 ? gap / 2 : 0 };
  const renderCell: ListRenderItem<Row> = (cell) => (
    <View style={[styles.content, margin, { paddingBottom: gap }]}>{renderItem(cell)}</View>
  );

  return (
    <FlashList<Row>
      keyboardShouldPersistTaps="handled"
      {...scrollDragProps()}
      maintainVisibleContentPosition={SHOW_NEW_ROWS}
      refreshControl={refreshControl}
      CellRendererComponent={ListCell}
      overrideProps={steadyWidth && { style: steadyWidth }}
      {...list}
      renderItem={gap ? renderCell : renderItem}
      onEndReached={onEndReached}
      contentContainerStyle={[
        styles.content,
        column,
        list.showsVerticalScrollIndicator !== false && steadyColumn,
        { paddingHorizontal: inset - margin.paddingHorizontal },
        contentContainerStyle,
      ]}
      ListHeaderComponent={
        <View style={margin}>
          <ScrollingHead inset={inset} />
          {header}
          {isEmpty ? null : aboveRows(props)}
        </View>
      }
      ListEmptyComponent={<View style={[styles.content, margin]}>{inPlaceOfRows(props)}</View>}
      ListFooterComponent={
        <View style={margin}>
          {isEmpty ? null : belowRows(props)}
          {footer}
          <View style={{ height: bottom }} />
        </View>
      }
    />
  );
}

/** By itself the list would keep its place, and hide a new first row above its top. */
const SHOW_NEW_ROWS = { disabled: true };

function inPlaceOfRows<Row>({ source, loading, failed, failureTexts, empty }: PagedListProps<Row>) {
  if (source?.isError)
    return failed === undefined ? <ListFailure source={source} of="load" texts={failureTexts} /> : failed;
  if (source?.isLoading || source?.isPlaceholderData || source?.hasNextPage)
    return loading === undefined ? <ListSpinner fills /> : loading;
  return empty;
}

function aboveRows<Row>({ source, refreshFailed, failureTexts }: PagedListProps<Row>) {
  if (!source?.isError || source.isFetchNextPageError) return null;
  return refreshFailed === undefined ? (
    <ListFailure source={source} of="refresh" texts={failureTexts} />
  ) : (
    refreshFailed
  );
}

function belowRows<Row>({ source, loadingMore = <ListSpinner />, failureTexts }: PagedListProps<Row>) {
  if (source?.isFetchingNextPage) return loadingMore;
  return source?.isFetchNextPageError ? <ListFailure source={source} of="more" texts={failureTexts} /> : null;
}

const styles = StyleSheet.create({ content: { flexGrow: 1 } });
