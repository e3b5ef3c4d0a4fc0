/*
 * Asks the user to confirm or cancel an action, with texts that scroll above a fixed pair of
 * buttons. It keeps no state about the answer: the caller controls `visible` and `busy`, and
 * closes the dialog after either callback. While `busy` is set, the ways out through the window
 * are blocked here, and the buttons by their own props.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { Button } from '../controls/Button';
import { DialogButtons, useCompactDialog } from './DialogButtons';
import { DialogTexts, DialogWindow } from './DialogWindow';

type ConfirmDialogProps = {
  visible: boolean;
  title: string;
  message?: string;
  confirmLabel: string;
  cancelLabel?: string;
  dismissAccessibilityLabel?: string;
  destructive?: boolean;
  /** While the action is running, nothing can be pressed. */
  busy?: boolean;
  /** Neither `onConfirm` nor `onCancel` closes the dialog. */
  onConfirm: () => void;
  /**
   * Also called for a press outside and the window's other ways out, unless `busy` is set.
   */
  onCancel: () => void;
};

export function ConfirmDialog(props: ConfirmDialogProps) {
  const { visible, title, message, confirmLabel, destructive = false, busy, onConfirm, onCancel } = props;
  const { text } = useCopy(getChatSecondaryCopy);
  const isCompact = useCompactDialog();
  // These defaults are translated, so they can be read from the props only after `useCopy` has
  // returned `text`.
  const { cancelLabel = text('action.cancel'), dismissAccessibilityLabel = text('action.close') } = props;

  return (
    <DialogWindow
      visible={visible}
      title={title}
      // The keyboard and screen readers use the cancel button instead.
      backdrop={{ label: dismissAccessibilityLabel, pointerOnly: true }}
      onCancel={() => busy || onCancel()}
    >
      <ScrollView style={styles.scroll} contentContainerStyle={styles.texts} bounces={false}>
        <DialogTexts title={title} message={message} />
      </ScrollView>
      <View style={styles.buttons}>
        <DialogButtons>
          <Button
            variant="secondary"
            fill="inputSurface"
            label={cancelLabel}
            disabled={busy}
            onPress={onCancel}
          />
          <Button
            variant={destructive ? 'destructive' : 'primary'}
            label={confirmLabel}
            busy={busy}
            onPress={onConfirm}
            style={!isCompact && styles.fillsRow}
          />
        </DialogButtons>
      </View>
    </DialogWindow>
  );
}

/**
 * The texts shrink and scroll when the card reaches its height limit, which keeps the buttons
 * visible. `fillsRow` is for a row only, since in a column it would stretch the button's height.
 */
const styles = StyleSheet.create({
  scroll: { flexGrow: 0, flexShrink: 1 },
  texts: { padding: 20, paddingBottom: 8 },
  buttons: { padding: 20, paddingTop: 12 },
  fillsRow: { flexGrow: 1, flexShrink: 1 },
});
