import { createContext, useContext } from 'react';
import type { PanGesture } from 'react-native-gesture-handler';

export type SheetActions = {
  /** Closes the sheet without a question, for example after a save. */
  close: () => void;
  /**
   * Closes the sheet as its close button does: not while it is locked, and with a question if it has unsaved content.
   */
  dismiss: () => void;
  /**
   * Closes the sheet, and then runs the action. With `needsUserGesture`, browsers run it immediately, as they allow
   * pickers and the clipboard only directly on a press.
   */
  select: (action: () => void, options?: { needsUserGesture?: boolean }) => void;
  /** Creates a gesture that moves the sheet in the same way as its handle. */
  createDrag: () => PanGesture;
  /** For a list that closes the sheet when it is pulled down beyond its top. */
  onListBeginDrag: () => void;
  onListScroll: (offsetY: number) => void;
  onListEndDrag: (offsetY: number) => void;
};

export const SheetActionsContext = createContext<SheetActions | null>(null);

export function useSheetActions(): SheetActions {
  const actions = useContext(SheetActionsContext);
  if (!actions) throw new Error('Sheet actions require a BottomSheet');
  return actions;
}
