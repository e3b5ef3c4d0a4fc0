import { PagedList, type PagedListProps } from '../list/PagedList';
import { useSheetActions } from './sheetActions';

/** A sheet's long list. Pulled down past its top it closes the sheet, so it can't be pulled to refresh. */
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
