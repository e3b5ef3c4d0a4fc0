import { getShareLabel } from '@/contexts/data/contextRecord';
import { useOwnContexts } from '@/contexts/data/ownContexts';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import type { ContextId } from '@/services/ids';

/** For a list of contexts: what tells a colleague's from the user's own of the same name, such as "Shared". */
export function useShareMarks() {
  const { text } = useCopy(getChatSecondaryCopy);
  const { data } = useOwnContexts();
  return (contextId: ContextId) => {
    const context = data?.find(({ id }) => id === contextId);
    const label = context && getShareLabel(context);
    return label ? text(`context.${label}`) : undefined;
  };
}
