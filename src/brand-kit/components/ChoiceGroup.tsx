/*
 * Shows options as a card of radio rows, of which at most the one matching `value` is ticked. It
 * keeps no state: a press reports the option's value, and the tick moves when the parent passes
 * the new one.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ListRow } from '@/ui/controls/ListRow';
import { TickBox } from '@/ui/controls/TickBox';
import { RowsCard } from '@/ui/RowsCard';
import { KitField } from './fields';

/**
 * `value` identifies the option and is its React key, so it has to be unique within a group.
 */
type Option = { value: string; label: string; description?: string; preview?: ReactNode };
type Props = {
  label: string;
  options: Option[];
  /**
   * If it is undefined or matches no option, no row is ticked.
   */
  value?: string;
  disabled: boolean;
  onChange: (value: string) => void;
};

export function ChoiceGroup({ label, options, value, disabled, onChange }: Props) {
  // Pressing the ticked row gives no haptic feedback but still calls `onChange`, so the parent has
  // to accept the same value again.
  const rows = options.map((option) => (
    <ListRow
      key={option.value}
      role="radio"
      accessibilityLabel={option.label}
      label={option.label}
      description={option.description}
      icon={option.preview ? <View style={styles.preview}>{option.preview}</View> : null}
      selected={option.value === value}
      mark={<TickBox round isTicked={option.value === value} />}
      disabled={disabled}
      haptic={option.value === value ? undefined : 'selection'}
      onPress={() => onChange(option.value)}
    />
  ));
  return (
    <KitField label={label}>
      <RowsCard rows={rows} choiceOf={label} />
    </KitField>
  );
}

/**
 * The fixed box keeps the labels in line when previews differ in size.
 */
const styles = StyleSheet.create({
  preview: { width: 36, height: 36, alignItems: 'center', justifyContent: 'center' },
});
