import type { ComponentProps } from 'react';
import { useWindowDimensions } from 'react-native';
import { BottomSheet } from '@/ui/sheet/BottomSheet';

export const CALL_SHEET_HEIGHT = 0.78;

export type SheetState = { visible: boolean; onClose: () => void };

/** A sheet over the call. It is drawn in the overlay's own window, whose back button stays the call's. */
export function CallSheet(props: ComponentProps<typeof BottomSheet>) {
  const maxHeight = CALL_SHEET_HEIGHT * useWindowDimensions().height;
  return <BottomSheet avoidKeyboard backdropColor="rgba(0, 0, 0, 0.6)" style={{ maxHeight }} {...props} />;
}
