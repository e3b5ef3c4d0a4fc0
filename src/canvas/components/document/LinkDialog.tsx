/*
 * Collects a URL and turns the user's choice into an editor command: `link` with the address, or
 * `unlink`. Adding, removing and cancelling each end in `onClose`, so the parent has one place in
 * which to hide the dialog. The command goes out before that call, so the parent can return to the
 * editor when it closes the dialog.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { linkTarget } from '@/canvas/data/editor/documentText';
import { getIosSecondarySurfacesCopy } from '@/i18n/secondarySurfaces.copy';
import { useCopy } from '@/i18n/useCopy';
import { Button } from '@/ui/controls/Button';
import { TextField } from '@/ui/controls/TextField';
import { DialogButtons } from '@/ui/dialog/DialogButtons';
import { DialogTexts, DialogWindow } from '@/ui/dialog/DialogWindow';

type Props = { onCommand: (name: 'link' | 'unlink', args?: { href: string }) => void; onClose: () => void };

/** Asks for the URL of a link. It keeps what was typed, so mount a new dialog each time. */
export function LinkDialog({ onCommand, onClose }: Props) {
  const copy = useCopy(getIosSecondarySurfacesCopy).canvas;
  const [typed, setTyped] = useState('');
  // Input of nothing but spaces counts as empty: it disables the add button, and `add` sends no
  // command for it.
  const text = typed.trim();

  const add = () => {
    // The "done" key of the keyboard calls `add` too, and the disabled button doesn't stop it. So
    // empty text is checked here as well, and then the dialog just closes.
    if (text) onCommand('link', { href: linkTarget(text) });
    onClose();
  };
  const remove = () => {
    // Ignores what was typed, so it works with an empty field.
    onCommand('unlink');
    onClose();
  };

  return (
    <DialogWindow visible title={copy.addLink} backdrop={{ label: copy.cancel }} onCancel={onClose}>
      <View style={styles.content}>
        <DialogTexts title={copy.addLink} />
        <TextField
          accessibilityLabel={copy.addLink}
          placeholder="https://…"
          value={typed}
          onChangeText={setTyped}
          onSubmitEditing={add}
          autoFocus
          autoCapitalize="none"
          autoCorrect={false}
          keyboardType="url"
          returnKeyType="done"
        />
        <DialogButtons end>
          <Button variant="secondary" label={copy.removeLink} onPress={remove} />
          <Button label={copy.add} disabled={!text} disabledOpacity={0.3} onPress={add} />
        </DialogButtons>
      </View>
    </DialogWindow>
  );
}

const styles = StyleSheet.create({ content: { gap: 14, padding: 20 } });
