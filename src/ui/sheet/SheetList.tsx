import { PagedList, type PagedListProps } from '../list/PagedList';
import { useSheetActions } from './sheetActions';

/** A long list in a sheet. On iOS, pulling it down beyond its top closes the sheet, so it has no pull to refresh. */
export function SheetList<Row>(props: Omit<PagedListProps<Row>, 'onRefresh' | 'onScroll'>) {
  const { onListBeginDrag, onListScroll, onListEndDrag } = useSheetActions();
  return (
    <PagedList
      {...props}
      scrollEventThrottle={16}
      onScrollBeginDrag={onListBeginDrag}
      onScroll={({ nativeEvent }) => onListScroll(nativeEvent.contentOffset.y)}
      onScrollEndDrag={({ nativeEvent }) => onListEndDrag(nativeEvent.contentOffset.y)}
    />
  );
}
