/*
 * Renders the commit button, which grows to fill the row, and before it an outlined one for
 * clearing if the picker offers that. Both hand their callback to the sheet's `select` instead of
 * calling it themselves.
 */
import { WrappingRow } from '@/brand-kit/components/fields';
import { Button } from '@/ui/controls/Button';
import { useSheetActions } from '@/ui/sheet/sheetActions';

type Props = {
  label: string;
  onCommit: () => void;
  disabled?: boolean;
  clearLabel?: string;
  /**
   * Works only together with `clearLabel`: without either, the button isn't rendered.
   */
  onClear?: () => void;
};

/** The buttons at the bottom of a picker's sheet. They close the sheet and then run their action. */
export function PickerActions({ label, onCommit, disabled, clearLabel, onClear }: Props) {
  const { select } = useSheetActions();
  return (
    <WrappingRow>
      {onClear && clearLabel ? (
        <Button
          size="large"
          variant="outline"
          color="destructive"
          label={clearLabel}
          onPress={() => select(onClear)}
        />
      ) : null}
      <Button
        size="large"
        label={label}
        disabled={disabled}
        disabledOpacity={0.45}
        onPress={() => select(onCommit)}
        style={{ flexGrow: 1, minWidth: 140 }}
      />
    </WrappingRow>
  );
}
