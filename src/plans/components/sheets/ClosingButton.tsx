import { Button, type ButtonProps } from '@/ui/controls/Button';
import { useSheetActions } from '@/ui/sheet/sheetActions';

/** Does its work, and lets the sheet that it stands in leave. Without any, it asks first about what is unsaved. */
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
