import type { ComponentProps } from 'react';
import { reportOutcome } from '@/chat/history/data/historyAlerts';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { RenameDialog } from '@/ui/dialog/RenameDialog';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';

type Texts = 'title' | 'message' | 'initialValue' | 'placeholder' | 'confirmLabel';

type Props = Pick<ComponentProps<typeof RenameDialog>, Texts> & {
  save: (name: string) => Promise<unknown>;
  /** Shown when the save fails. The dialog then stays, with what was typed. */
  failure: string;
  onClose: () => void;
};

/** Asks for a name and saves it. Draw it only while it is open. */
export function NameDialog({ save, failure, onClose, ...texts }: Props) {
  const { text } = useCopy(getChatSecondaryCopy);
  const [isSaving, confirm] = useSingleFlight(async (name: string) => {
    if (await reportOutcome(save(name), { failure })) onClose();
  });
  return (
    <RenameDialog
      visible
      {...texts}
      cancelLabel={text('action.cancel')}
      saving={isSaving}
      onConfirm={confirm}
      onCancel={onClose}
    />
  );
}
