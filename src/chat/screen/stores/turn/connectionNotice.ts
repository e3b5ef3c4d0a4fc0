import { getChatScreenCopy } from '@/i18n/chatScreen.copy';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { useNetworkStatus } from '@/services/useNetworkStatus';
import type { ChatSession } from '../chatSession';
import type { TurnState } from './turn';

/** An agent's reply goes on growing while its run is asked for it. */
const isLost = (state: TurnState) =>
  state.status === 'interrupted' || (state.status === 'recovering' && state.turn.kind !== 'agent');

/**
 * Why the reply stands still, while its line is lost: as the `status` in place of a reply that has no
 * words yet, else `below` what it has.
 */
export function useConnectionNotice(chat: ChatSession): { status?: string; below?: string } {
  const { text } = useCopy(getChatScreenCopy);
  const { isConnected } = useNetworkStatus();
  const place = useStore(chat.turn, (state) => {
    if (state.status === 'idle' || (isConnected && !isLost(state))) return null;
    const { kind, replyId } = state.turn;
    // An agent's row tells of its own work only.
    return kind === 'agent' || chat.messages.getMessage(replyId)?.content.trim() ? 'below' : 'status';
  });
  return place ? { [place]: text('activity.reconnecting') } : {};
}
