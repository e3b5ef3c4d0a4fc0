/*
 * Runs the share, favorite and equip actions of a context and gives each button its state.
 * Starting an action records it as the latest and clears the old notice; its outcome may then set
 * a new one.
 */
import { useState } from 'react';
import type { ContextDetail } from '@/contexts/data/communityContext';
import { getContextDetailCopy } from '@/contexts/data/contextDetailCopy';
import { useToggleEquipContext, useToggleFavoriteContext } from '@/contexts/data/contextToggles';
import { contextLink } from '@/contexts/data/sharing/sharing';
import { useCopy } from '@/i18n/useCopy';
import { getLibraryCopy } from '@/library/library.copy';
import { shareLink } from '@/services/device/files/downloads';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';

type Action = 'share' | 'favorite' | 'equip';

/** Only one action runs at a time. */
export function useContextActions(refetch: () => unknown) {
  const { text } = useCopy(getContextDetailCopy);
  const { sharingUnavailable } = useCopy(getLibraryCopy);
  // The keys match the action names, so an action other than sharing can be looked up directly.
  const toggles = { favorite: useToggleFavoriteContext(), equip: useToggleEquipContext() };
  const [latest, setLatest] = useState<Action>();
  const [notice, setNotice] = useState<string | null>(null);

  // Only a copied link needs a notice on success. A failure is turned into a notice here, so the
  // promise doesn't reject.
  const share = ({ id, name }: ContextDetail) =>
    shareLink({ message: `${text('public.shareMessage', { name })}\n${contextLink(id)}` }).then(
      (outcome) => outcome === 'copied' && setNotice(text('public.linkCopied')),
      () => setNotice(sharingUnavailable),
    );

  const [isBusy, run] = useSingleFlight((action: Action, context: ContextDetail) => {
    setLatest(action);
    setNotice(null);
    if (action === 'share') return share(context);
    return toggles[action].mutateAsync(context.id).catch(() => {
      setNotice(text('alert.failedUpdate'));
      refetch();
    });
  });

  return {
    notice,
    // While "equip" runs, its own button is busy and the other two are disabled. `latest` outlives
    // the action, hence the test of `isBusy`.
    buttonFor: (action: Action, context: ContextDetail) => ({
      busy: isBusy && latest === action,
      disabled: isBusy && latest !== action,
      onPress: () => run(action, context),
    }),
  };
}
