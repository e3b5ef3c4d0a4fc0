/*
 * Opens a sheet where the author types how the prompt should change, and hands that text to the
 * session's `handleAmendPrompt`. The typed text lives in `useUnsentForm` rather than in plain
 * state, under the session's id, while the progress is read from the session's `activity`. Success
 * clears the text and closes the sheet; a failure keeps the text for another try.
 */
import Pencil from 'lucide-react-native/icons/pencil';
import Send from 'lucide-react-native/icons/send';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useEditorTexts } from '@/recipes/editor/data/editorTexts';
import { showAlert } from '@/services/alerts';
import { useStore } from '@/services/createStore';
import { Button } from '@/ui/controls/Button';
import { Icon } from '@/ui/controls/Icon';
import { TextField } from '@/ui/controls/TextField';
import { useIsStillActive } from '@/ui/hooks/useIsStillActive';
import { useUnsentForm } from '@/ui/hooks/useUnsentForm';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import type { EditorProps } from '../editorParts';

/** Rewrites a recipe's prompt according to its author's instructions. */
export function AmendSheet({
  editor,
  isOpen,
  onClose,
}: EditorProps & { isOpen: boolean; onClose: () => void }) {
  const { text } = useEditorTexts();
  const isApplying = useStore(editor.state, ({ activity }) => activity === 'amending');
  const form = useUnsentForm(editor.id, 'amendment', { instructions: '' });
  const { instructions } = form.fields;
  const [hasFailed, setFailed] = useState(false);
  const isEmpty = !instructions.trim();
  const isStillMounted = useIsStillActive();
  // Asked after the `await` in `apply`, when the `isOpen` of that render may be out of date. The
  // one above tells whether the component still exists, this one whether the sheet is still open.
  const isStillOpen = useIsStillActive(isOpen);

  // Serves both the sheet's own discard and a successful rewrite, so the next opening starts
  // without old text or an old error.
  function discard() {
    form.discard();
    setFailed(false);
  }

  async function apply() {
    setFailed(false);
    // A falsy result means failure. If the sheet is open, the error under the field is enough. If
    // it was closed meanwhile, nobody would see that, so an alert appears too. After an unmount
    // there is no alert.
    if (!(await editor.handleAmendPrompt(instructions))) {
      if (isStillMounted() && !isStillOpen())
        showAlert(text('editor.error'), text('editor.optimizeError'), undefined, { isUnexpected: true });
      return setFailed(true);
    }
    discard();
    onClose();
  }

  return (
    <BottomSheet
      visible={isOpen}
      onClose={onClose}
      unsaved={!isEmpty && !isApplying && 'storedOnDevice'}
      onDiscard={discard}
      avoidKeyboard
      backdropColor="rgba(0, 0, 0, 0.5)"
      icon={<Icon source={Pencil} size={20} color="primary" />}
      title={text('prompt.amend')}
      description={text('prompt.amendDescription')}
      contentStyle={styles.content}
      footer={
        <Button
          size="large"
          variant={isEmpty ? 'secondary' : 'primary'}
          icon={Send}
          label={text(isApplying ? 'prompt.applying' : 'prompt.applyAmendment')}
          disabled={isEmpty}
          busy={isApplying}
          haptic="mediumImpact"
          onPress={apply}
        />
      }
    >
      <TextField
        multiline
        autoFocus
        placeholder={text('prompt.amendPlaceholder')}
        value={instructions}
        readOnly={isApplying}
        error={hasFailed ? text('editor.optimizeError') : null}
        onChangeText={(instructions) => form.change({ instructions })}
        style={styles.field}
      />
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 20, paddingTop: 4 },
  field: { minHeight: 100 },
});
