import { MenuRow, type MenuRowProps } from './MenuRow';
import { useSheetActions } from './sheetActions';

type Props = MenuRowProps & {
  /**
   * For an action that opens a picker or a web page, or uses the clipboard, which browsers allow only directly on a
   * press.
   */
  needsUserGesture?: boolean;
};

/** A menu row that closes its sheet, and then calls `onPress`. */
export function SheetMenuRow({ onPress, needsUserGesture, ...row }: Props) {
  const { select } = useSheetActions();
  return <MenuRow {...row} onPress={() => select(onPress, { needsUserGesture })} />;
}
