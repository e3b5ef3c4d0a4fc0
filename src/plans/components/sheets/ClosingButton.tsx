import { Button, type ButtonProps } from '@/ui/controls/Button';
import { useSheetActions } from '@/ui/sheet/sheetActions';

/** Does its work, and lets the sheet that it stands in leave. */
export function ClosingButton({ onPress, ...button }: ButtonProps) {
  const { close } = useSheetActions();
  return (
    <Button
      {...button}
      onPress={(event) => {
        onPress?.(event);
        close();
      }}
    />
  );
}
