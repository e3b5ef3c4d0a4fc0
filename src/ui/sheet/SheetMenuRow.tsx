import { MenuRow, type MenuRowProps } from './MenuRow';
import { useSheetActions } from './sheetActions';

/** A row that closes its sheet; its `onPress` runs once the sheet has gone. */
export function SheetMenuRow({ onPress, ...row }: MenuRowProps) {
  const { select } = useSheetActions();
  return <MenuRow {...row} onPress={() => select(onPress)} />;
}
