import { SaveOutputToContextSheet } from '@/contexts/components/SaveOutputToContextSheet';
import { useSaveChatToContexts } from '@/contexts/data/saveToContexts';
import { useIsStillActive } from '@/ui/hooks/useIsStillActive';
import { reportChatAdded } from '../data/historyAlerts';

/** Only render this while it is open, so that each chat starts with nothing selected. */
export function AddChatToContexts({ chatId, onClose }: { chatId: string; onClose: () => void }) {
  const { mutateAsync: save, isPending } = useSaveChatToContexts();
  // `onClose` would also close another sheet that was opened since.
  const isStillOpen = useIsStillActive();
  return (
    <SaveOutputToContextSheet
      visible
      subject="chat"
      isSaving={isPending}
      onClose={onClose}
      onSave={async (projectIds) => {
        if ((await reportChatAdded(save({ projectIds, chatId }))) && isStillOpen()) onClose();
      }}
    />
  );
}
