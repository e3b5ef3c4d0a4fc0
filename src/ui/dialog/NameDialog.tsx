import { type ComponentProps, useState } from 'react';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { type NameFailure, useNameForm } from '../hooks/useNameForm';
import { RenameDialog } from './RenameDialog';

type Texts = 'title' | 'message' | 'initialValue' | 'placeholder' | 'confirmLabel' | 'maxLength';

type Props = Pick<ComponentProps<typeof RenameDialog>, Texts> & {
  /** The id of the record that gets the name. */
  recordId: string;
  save: (name: string) => Promise<unknown>;
  /** Shown if saving fails. The dialog then stays open. */
  failure: NameFailure;
  onClose: () => void;
};

/** Asks for a name and saves it. Render this only while it is open. */
export function NameDialog({ recordId, save, failure, onClose, ...texts }: Props) {
  const { t } = useLocalization();
  const form = useNameForm(recordId, texts.initialValue);
  const [hasTried, setHasTried] = useState(false);
  const error = hasTried && form.error && typeof failure === 'function' ? failure(form.error) : undefined;
  return (
    <RenameDialog
      visible
      {...texts}
      typed={form.typed}
      onType={form.type}
      cancelLabel={t('actions.cancel')}
      saving={form.isSaving}
      error={error}
      onConfirm={async (name) => {
        setHasTried(true);
        if (await form.save(() => save(name), failure)) onClose();
      }}
      onCancel={() => {
        // After a failure the name is kept, because the error may ask the user to cancel and try again later.
        if (!error) form.discard();
        onClose();
      }}
      onLeave={onClose}
    />
  );
}
