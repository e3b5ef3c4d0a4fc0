import { FlashList, type FlashListProps, type FlashListRef, type ListRenderItem } from '@shopify/flash-list';
import { type ReactElement, type ReactNode, type Ref, use } from 'react';
import { StyleSheet, View } from 'react-native';
import { scrollDragProps } from '@/services/device/screen/scrollDrag';
import { centredColumn } from '../centredColumn';
import { ScreenContentContext, ScrollingHead } from '../ScreenContent';
import { useDrawDistance } from './drawDistance';
import { ListCell } from './ListCell';
import { type FailureTexts, ListFailure, ListSpinner } from './ListStates';
import type { ListSource } from './listSource';
import { scrollbarGutter, scrollbarOffset } from './scrollbarSpace';
import { useNextPage } from './useNextPage';

export type ListHandle<Row> = FlashListRef<Row>;

type OwnedProps =
  `List${'Header' | 'Footer' | 'Empty'}Component` | 'onEndReached' | 'onRefresh' | 'refreshing';

export type PagedListProps<Row> = Omit<FlashListProps<Row>, OwnedProps> & {
  ref?: Ref<ListHandle<Row>>;
  /**
   * Rows are recycled, so the state of one would appear in another. Keep it outside the list, or use the row's id as a
   * `key`.
   */
  renderItem: ListRenderItem<Row>;
  keyExtractor: (row: Row, index: number) => string;
  /** Provides the loading and error states, and the next pages. Without it, `data` contains all rows. */
  source?: ListSource;
  /** These scroll with the rows, and are always shown. */
  header?: ReactNode;
  footer?: ReactNode;
  /** Shown instead of rows while there are none. `loading` and `failed` have defaults. */
  loading?: ReactElement | null;
  empty?: ReactElement | null;
  failed?: ReactElement | null;
  failureTexts?: FailureTexts;
  /** Replaces the spinner below the rows while the next page loads. */
  loadingMore?: ReactElement;
  /** Shown above the rows if a refresh has failed. Null if the screen itself shows that. */
  refreshFailed?: ReactElement | null;
  /** The space between rows, and between the columns of a grid. */
  gap?: number;
  /** The empty space on both sides of the rows. */
  inset?: number;
};

/**
 * For all long lists and grids except the messages of a chat. Fills its parent, which must have a height. For sections,
 * add the headings as rows, and tell them apart with `getItemType`.
 */
export function PagedList<Row>(props: PagedListProps<Row>) {
  const { source, header, footer, loading, empty, failed, refreshFailed, loadingMore, ...others } = props;
  const { failureTexts, gap = 0, inset = 0, renderItem, contentContainerStyle, ...list } = others;
  const isEmpty = !list.data?.length;
  const onEndReached = useNextPage(source, isEmpty);
  const drawDistance = useDrawDistance(list.drawDistance);
  const { refreshControl, bottom } = use(ScreenContentContext);

  // In a grid, each cell has half of the gap on both sides. The list's own padding is smaller by that.
  const margin = { paddingHorizontal: (list.numColumns ?? 1) > 1 ? gap / 2 : 0 };
  const renderCell: ListRenderItem<Row> = (cell) => (
    <View style={[styles.content, margin, { paddingBottom: gap }]}>{renderItem(cell)}</View>
  );

  return (
    <FlashList<Row>
      keyboardShouldPersistTaps="handled"
      {...scrollDragProps()}
      maintainVisibleContentPosition={KEEP_NO_POSITION}
      refreshControl={refreshControl}
      CellRendererComponent={ListCell}
      overrideProps={scrollbarGutter && { style: scrollbarGutter }}
      {...list}
      drawDistance={drawDistance}
      renderItem={gap ? renderCell : renderItem}
      onEndReached={onEndReached}
      contentContainerStyle={[
        styles.content,
        centredColumn,
        list.showsVerticalScrollIndicator !== false && scrollbarOffset,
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

/** By default, the list would keep its position, and a new first row would be hidden above the top. */
const KEEP_NO_POSITION = { disabled: true };

function inPlaceOfRows<Row>({ source, loading, failed, failureTexts, empty }: PagedListProps<Row>) {
  if (source?.isError)
    return failed === undefined ? (
      <ListFailure source={source} failedAction="load" texts={failureTexts} />
    ) : (
      failed
    );
  // If a filter has removed all rows so far, `useNextPage` is loading more.
  if (source?.isLoading || source?.isPlaceholderData || source?.hasNextPage)
    return loading === undefined ? <ListSpinner fillsScreen /> : loading;
  return empty;
}

function aboveRows<Row>({ source, refreshFailed, failureTexts }: PagedListProps<Row>) {
  if (!source?.isError || source.isFetchNextPageError) return null;
  return refreshFailed === undefined ? (
    <ListFailure source={source} failedAction="refresh" texts={failureTexts} />
  ) : (
    refreshFailed
  );
}

function belowRows<Row>({ source, loadingMore = <ListSpinner />, failureTexts }: PagedListProps<Row>) {
  if (source?.isFetchingNextPage) return loadingMore;
  // After a failed refresh, no more rows load until the user retries. The failure above the rows may be out of sight.
  return source?.isFetchNextPageError || (source?.isError && source.hasNextPage) ? (
    <ListFailure source={source} failedAction="more" texts={failureTexts} />
  ) : null;
}

const styles = StyleSheet.create({ content: { flexGrow: 1 } });
