import type { ComponentProps } from 'react';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { type NameForm, useNameForm } from '../hooks/useNameForm';
import { RenameDialog } from './RenameDialog';

type Texts = 'title' | 'message' | 'initialValue' | 'placeholder' | 'confirmLabel';

type Props = Pick<ComponentProps<typeof RenameDialog>, Texts> & {
  /** The id of what gets the name. */
  of: string;
  save: (name: string) => Promise<unknown>;
  /** Shown when the save fails. The dialog then stays. */
  failure: Parameters<NameForm['save']>[1];
  onClose: () => void;
};

/** Asks for a name and saves it. Draw it only while it is open. */
export function NameDialog({ of, save, failure, onClose, ...texts }: Props) {
  const { t } = useLocalization();
  const form = useNameForm(of, texts.initialValue);
  return (
    <RenameDialog
      visible
      {...texts}
      typed={form.typed}
      onType={form.type}
      cancelLabel={t('actions.cancel')}
      saving={form.isSaving}
      onConfirm={async (name) => {
        if (await form.save(() => save(name), failure)) onClose();
      }}
      onCancel={() => {
        form.discard();
        onClose();
      }}
      onLeave={onClose}
    />
  );
}
