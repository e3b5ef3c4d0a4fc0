import { getShareLabel } from '@/contexts/data/contextRecord';
import { useOwnContexts } from '@/contexts/data/ownContexts';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import type { ContextId } from '@/services/ids';

/**
 * Returns a function for the labels of contexts, such as "Shared". They distinguish a colleague's context from the
 * user's own with the same name.
 */
export function useShareLabels() {
  const { text } = useCopy(getChatSecondaryCopy);
  const { data } = useOwnContexts();
  return (contextId: ContextId) => {
    const context = data?.find(({ id }) => id === contextId);
    const label = context && getShareLabel(context);
    return label ? text(`context.${label}`) : undefined;
  };
}
