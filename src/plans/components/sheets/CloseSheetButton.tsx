import { Button, type ButtonProps } from '@/ui/controls/Button';
import { useSheetActions } from '@/ui/sheet/sheetActions';

/** Calls `onPress` and closes the sheet. Without `onPress`, the sheet first asks about unsaved changes. */
export function CloseSheetButton({ onPress, ...button }: ButtonProps) {
  const { close, dismiss } = useSheetActions();
  return (
    <Button
      {...button}
      onPress={(event) => {
        if (!onPress) return dismiss();
        onPress(event);
        close();
      }}
    />
  );
}
