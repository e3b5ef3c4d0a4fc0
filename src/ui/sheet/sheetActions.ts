import { createContext, useContext } from 'react';
import type { PanGesture } from 'react-native-gesture-handler';

export type SheetActions = {
  /** Closes the sheet without a question, as after a save or a choice. */
  close: () => void;
  /** Closes it as the ✕ does: not while it is locked, and what is unsaved is asked about first. */
  dismiss: () => void;
  /**
   * Closes the sheet and runs the action once it has gone. `needsPress` for a picker, a web page or the clipboard:
   * a browser allows these only at once.
   */
  select: (action: () => void, options?: { needsPress?: boolean }) => void;
  /** A gesture that moves the sheet as its handle does. */
  createDrag: () => PanGesture;
  /** For a list that closes the sheet when it is pulled down past its top. */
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
