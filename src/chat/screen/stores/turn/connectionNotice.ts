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
  const isWaiting = useStore(
    chat.turn,
    (state) => state.status !== 'idle' && (!isConnected || isLost(state)),
  );
  // An agent's row tells of its own work only.
  const isBelow = useStore(
    chat.turn,
    (state) =>
      state.status !== 'idle' &&
      (state.turn.kind === 'agent' || Boolean(chat.messages.getMessage(state.turn.replyId)?.content.trim())),
  );
  if (!isWaiting) return {};
  const notice = text('activity.reconnecting');
  return isBelow ? { below: notice } : { status: notice };
}
