import { Button, type ButtonProps } from '@/ui/controls/Button';
import { useSheetActions } from '@/ui/sheet/sheetActions';

/**
 * Calls `onPress` and closes the sheet that contains the button. Without `onPress`, it dismisses the sheet, which first
 * asks about unsaved changes.
 */
export function ClosingButton({ onPress, ...button }: ButtonProps) {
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
