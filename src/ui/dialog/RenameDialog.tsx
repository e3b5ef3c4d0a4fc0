import { useReducer, useRef, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '../controls/Button';
import { Text } from '../controls/Text';
import { TextInput, type TextInputHandle } from '../controls/TextInput';
import { TooLongWarning } from '../controls/TooLongWarning';
import { DialogButtons, useCompactDialog } from './DialogButtons';
import { DialogTexts, DialogWindow } from './DialogWindow';

type RenameDialogProps = {
  visible: boolean;
  title: string;
  message?: string;
  /** Only fills the field when the dialog is mounted, so give each renamed item its own `key`. */
  initialValue: string;
  /** Set if the caller manages the text with `onType`. */
  typed?: string;
  onType?: (text: string) => void;
  placeholder?: string;
  confirmLabel: string;
  cancelLabel: string;
  /** Locks the dialog during the caller's request. */
  saving?: boolean;
  error?: string;
  /** A longer text stays in the field, but can't be confirmed. */
  maxLength?: number;
  confirmTone?: 'primary' | 'destructive';
  /** Receives the trimmed text. Neither this nor `onCancel` closes the dialog. */
  onConfirm: (text: string) => void;
  onCancel: () => void;
  /** Replaces `onCancel` for every way out except the cancel button, such as Escape or a press outside. */
  onLeave?: () => void;
};

/** Android opens the keyboard only once the new window has the system's focus. */
const FOCUS_DELAY_MS = 100;

/** Asks for one line of text, which must differ from the initial one. */
export function RenameDialog(props: RenameDialogProps) {
  const { visible, title, message, initialValue, placeholder, confirmLabel, cancelLabel } = props;
  const { maxLength = Infinity } = props;
  const { saving = false, error, confirmTone = 'primary', onType, onConfirm, onCancel } = props;
  const { onLeave = onCancel } = props;
  const { colors } = useTheme();
  const isCompact = useCompactDialog();
  const field = useRef<TextInputHandle>(null);
  const [ownText, setText] = useState(initialValue);
  const text = props.typed ?? ownText;
  // Selects the initial text until the user touches or changes it.
  const [isUntouched, touch] = useReducer(() => false, true);

  const trimmed = text.trim();
  const isValid = trimmed !== '' && trimmed.length <= maxLength;
  const canConfirm = isValid && trimmed !== initialValue.trim() && !saving;
  const confirm = () => {
    if (canConfirm) onConfirm(trimmed);
  };
  const buttonStyle = !isCompact && styles.button;

  return (
    <DialogWindow
      visible={visible}
      title={title}
      // With `onLeave`, a press outside isn't the same as "Cancel", so screen readers mustn't find that label there.
      backdrop={{ label: cancelLabel, pointerOnly: props.onLeave !== undefined }}
      onCancel={() => saving || onLeave()}
      onShow={() => setTimeout(() => field.current?.focus(), FOCUS_DELAY_MS)}
    >
      <ScrollView bounces={false} keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
        <DialogTexts title={title} message={message} />
        <TextInput
          ref={field}
          aria-label={title}
          value={text}
          // Phones would apply `selection` again each time the cursor moves.
          selectTextOnFocus={isUntouched}
          editable={!saving}
          placeholder={placeholder}
          placeholderTextColor={colors.mutedForeground}
          selectionColor={colors.primary}
          returnKeyType="done"
          blurOnSubmit={false}
          onTouchStart={touch}
          onPointerDown={touch}
          onChangeText={(changed) => {
            touch();
            setText(changed);
            onType?.(changed);
          }}
          onSubmitEditing={confirm}
          style={[
            styles.field,
            {
              backgroundColor: colors.inputSurface,
              borderColor: withAlpha(colors.border, 0.5),
              outlineColor: colors.ring,
            },
          ]}
        />
        <TooLongWarning text={text} limit={maxLength} />
        {error ? (
          <Text role="alert" size={13} align="start">
            {error}
          </Text>
        ) : null}
        <DialogButtons end>
          <Button
            variant="plain"
            label={cancelLabel}
            color="mutedForeground"
            disabled={saving}
            onPress={onCancel}
            style={buttonStyle}
          />
          <Button
            spinnerReplaces="content"
            disabledOpacity={1}
            label={confirmLabel}
            color={canConfirm ? colors.primaryForeground : colors.mutedForeground}
            fill={canConfirm ? colors[confirmTone] : colors.muted}
            disabled={!canConfirm}
            busy={saving}
            onPress={confirm}
            style={buttonStyle}
          />
        </DialogButtons>
      </ScrollView>
    </DialogWindow>
  );
}

const styles = StyleSheet.create({
  content: { gap: 14, padding: 20 },
  field: { minHeight: 48, paddingHorizontal: 14, borderRadius: 12, borderWidth: 1 },
  button: { minWidth: 92 },
});
