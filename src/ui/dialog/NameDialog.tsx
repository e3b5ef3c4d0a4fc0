import { type ComponentProps, useState } from 'react';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { type NameFailure, useNameForm } from '../hooks/useNameForm';
import { RenameDialog } from './RenameDialog';

type Texts = 'title' | 'message' | 'initialValue' | 'placeholder' | 'confirmLabel' | 'maxLength';

type Props = Pick<ComponentProps<typeof RenameDialog>, Texts> & {
  recordId: string;
  save: (name: string) => Promise<unknown>;
  /** The texts of an alert if saving fails, or a function that returns a text for the dialog. */
  failure: NameFailure;
  onClose: () => void;
};

/** Render this only while it is open. A press outside closes it, but keeps the typed name. */
export function NameDialog({ recordId, save, failure, onClose, ...texts }: Props) {
  const { t } = useLocalization();
  const form = useNameForm(recordId, texts.initialValue);
  const [hasTried, setHasTried] = useState(false);
  // The form may still have the error of an earlier dialog.
  const error = hasTried && form.error && typeof failure === 'function' ? failure(form.error) : undefined;
  return (
    <RenameDialog
      visible
      {...texts}
      typed={form.typed}
      onType={form.change}
      cancelLabel={t('actions.cancel')}
      saving={form.isSaving}
      error={error}
      onConfirm={async (name) => {
        setHasTried(true);
        if (await form.save(() => save(name), failure)) onClose();
      }}
      onCancel={() => {
        // The error may ask the user to cancel and try again, so the name is kept.
        if (!error) form.discard();
        onClose();
      }}
      onLeave={onClose}
    />
  );
}
