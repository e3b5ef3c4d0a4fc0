/*
 * Provides the two line-shaped controls that the variable inputs build on: an editable text field
 * and a pressable row that looks like one. The text field keeps only its focus state, and the row
 * keeps none, so values and open pickers belong to the callers. Both pass their remaining props on
 * to the control beneath.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon, type IconComponent } from '@/ui/controls/Icon';
import { ListRow, type ListRowProps } from '@/ui/controls/ListRow';
import { TextInput, type TextInputProps } from '@/ui/controls/TextInput';
import { Row } from '@/ui/Row';

/**
 * `label` is for screen readers only and isn't drawn. `before` goes in front of the icon, as the
 * colour swatch does.
 */
type InputLineProps = TextInputProps & { label: string; icon?: IconComponent; before?: ReactNode };

/** A text field for one of a recipe's variables. */
export function InputLine({ label, icon, before, style, onFocus, onBlur, ...input }: InputLineProps) {
  const { colors } = useTheme();
  // Drives only the border's colour. The border keeps its width and turns transparent without
  // focus, so the content doesn't shift.
  const [hasFocus, setFocus] = useState(false);
  return (
    <Row gap={10} style={[styles.line, { borderColor: hasFocus ? colors.ring : 'transparent' }]}>
      {before}
      {icon && <Icon source={icon} size={18} color="mutedForeground" />}
      <TextInput
        accessibilityLabel={label}
        size={16}
        hidesFocusRing
        {...input}
        onFocus={(event) => {
          // The caller's handler is taken out of `input` and called here. If it stayed in the
          // spread, this handler would replace it.
          setFocus(true);
          onFocus?.(event);
        }}
        onBlur={(event) => {
          setFocus(false);
          onBlur?.(event);
        }}
        style={[styles.input, style]}
      />
    </Row>
  );
}

/**
 * `chosen` may be undefined or empty; both count as nothing chosen.
 */
type PickerLineProps = Pick<ListRowProps, 'label' | 'expanded' | 'onPress'> & {
  icon: IconComponent;
  chosen: string | undefined;
  placeholder: string;
};

/** Shows the chosen value. A press opens its picker. */
export function PickerLine({ label, icon, chosen, placeholder, ...row }: PickerLineProps) {
  // Uses `||` rather than `??`, so an empty string gives the placeholder too. The accessibility
  // label joins this text to the field's name, since the row shows no other label.
  const shown = chosen || placeholder;
  return (
    <ListRow
      {...row}
      chevron
      icon={<Icon source={icon} size={18} color="mutedForeground" />}
      label={shown}
      accessibilityLabel={`${label}, ${shown}`}
      labelProps={{ size: 16, weight: 'regular', color: chosen ? 'foreground' : 'mutedForeground' }}
    />
  );
}

const styles = StyleSheet.create({
  line: { paddingHorizontal: 12, borderWidth: 2, borderRadius: 14 },
  input: { flex: 1, minWidth: 0, minHeight: 44, paddingVertical: 10 },
});
