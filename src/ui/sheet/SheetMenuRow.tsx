import { MenuRow, type MenuRowProps } from './MenuRow';
import { useSheetActions } from './sheetActions';

type Props = MenuRowProps & {
  /** It opens a picker or a web page, or touches the clipboard: browsers allow these only at once. */
  needsPress?: boolean;
};

/** A row that closes its sheet; its `onPress` runs once the sheet has gone. */
export function SheetMenuRow({ onPress, needsPress, ...row }: Props) {
  const { select } = useSheetActions();
  return <MenuRow {...row} onPress={() => select(onPress, { needsPress })} />;
}
