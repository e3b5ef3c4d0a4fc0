/*
 * A text field with a send button whose text lives in a store given by the parent, while focus,
 * the error and the pending state are local. The button and the keyboard's send key both go
 * through one guarded send function, which hands the trimmed text to onSend. The outcome decides
 * whether the sent part leaves the store or an error appears below the field.
 */
import ArrowUp from 'lucide-react-native/icons/arrow-up';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { QuestionTextInput } from '@/chat/screen/components/list/QuestionTextInput';
import { type Store, useStore } from '@/services/createStore';
import { Icon, type IconSource } from '@/ui/controls/Icon';
import { IconButton } from '@/ui/controls/IconButton';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { TooLongWarning } from '@/ui/controls/TooLongWarning';
import type { Color } from '@/ui/controls/typography';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { Row } from '@/ui/Row';
import { PLAN_ACCENT, useTint } from '../planLook';
import { layout } from '../planParts';

type SendFieldProps = {
  icon?: IconSource;
  label: string;
  placeholder: string;
  /**
   * Replaces the placeholder while sending. Without it the usual placeholder stays.
   */
  busyPlaceholder?: string;
  sendLabel: string;
  /**
   * The highest allowed length after trimming, inclusive. Without it, no text is too long.
   */
  limit?: number;
  errorColor?: Color;
  /** Stored outside, as this component is unmounted when the card scrolls away. */
  typed: Store<string>;
  /** Whether an earlier text is being processed. */
  isBusy?: boolean;
  /** Resolves to an error message, or to null on success. After an error, the text stays in the field. */
  onSend: (text: string) => Promise<string | null>;
};

/** A single-line field for instructions to the plan. */
export function SendField(props: SendFieldProps) {
  const {
    icon,
    label,
    placeholder,
    busyPlaceholder = placeholder,
    sendLabel,
    limit = Number.POSITIVE_INFINITY,
    errorColor = 'destructive',
    typed,
    isBusy = false,
    onSend,
  } = props;
  const tint = useTint();
  const value = useStore(typed);
  const [hasFocus, setFocus] = useState(false);
  const [error, setError] = useState<string | null>(null);
  const isBlank = !value.trim();
  const isTooLong = value.trim().length > limit;
  // Repeats the checks behind the button's disabled state, since the keyboard's send key doesn't
  // pass through the button. The value is the one from the render that started the send, while the
  // store may hold more by the time onSend resolves. If "Shorter" was sent and the store now holds
  // "Shorter and funny", "and funny" remains. Text that no longer starts with the sent value is
  // left alone.
  const [isPending, send] = useSingleFlight(async () => {
    if (isBlank || isTooLong || isBusy) return;
    setError(null);
    const failure = await onSend(value.trim());
    if (failure) setError(failure);
    // Keeps late text that was moved here meanwhile.
    else typed.set((now) => (now.startsWith(value) ? now.slice(value.length).trim() : now));
  });
  // isPending covers a send begun by this instance and is lost on unmount. isBusy comes from
  // outside, so it can still lock the field after a remount.
  const isSending = isPending || isBusy;

  return (
    <View style={layout.stack}>
      <Row
        gap={8}
        style={[
          styles.frame,
          { backgroundColor: tint('foreground', 0.03), borderColor: tint(hasFocus ? 'ring' : 'border', 1) },
        ]}
      >
        {icon ? <Icon source={icon} size={14} color={PLAN_ACCENT} /> : null}
        <QuestionTextInput
          hidesFocusRing
          size={13}
          accessibilityLabel={label}
          placeholder={isSending ? busyPlaceholder : placeholder}
          value={value}
          readOnly={isSending}
          returnKeyType="send"
          onChangeText={(text) => {
            // Editing withdraws the last error at once, as it was about the earlier text.
            typed.set(text);
            setError(null);
          }}
          onSubmitEditing={() => send()}
          onFocus={() => setFocus(true)}
          onBlur={() => setFocus(false)}
          style={styles.input}
        />
        <IconButton
          usesTypedText
          icon={ArrowUp}
          label={sendLabel}
          size={30}
          iconSize={15}
          fill={isBlank || isTooLong || isSending ? 'muted' : PLAN_ACCENT}
          color={isBlank || isTooLong || isSending ? 'mutedForeground' : '#ffffff'}
          disabled={isBlank || isTooLong}
          busy={isSending}
          onPress={() => send()}
        />
      </Row>
      <TooLongWarning text={value} limit={limit} />
      {error ? (
        <SecondaryText role="alert" color={errorColor}>
          {error}
        </SecondaryText>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { paddingStart: 12, paddingEnd: 7, borderRadius: 12, borderWidth: 1 },
  input: { flex: 1, minHeight: 44 },
});
