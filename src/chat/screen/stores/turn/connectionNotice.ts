import { getChatScreenCopy } from '@/i18n/chatScreen.copy';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { useNetworkStatus } from '@/services/useNetworkStatus';
import type { ChatSession } from '../chatSession';
import type { TurnState } from './turn';

/** Whether a lost connection holds up the reply. An agent's reply still grows, as its run is polled. */
const isLost = (state: TurnState) =>
  state.status === 'interrupted' || (state.status === 'recovering' && state.turn.kind !== 'agent');

/** Says that the connection is lost: as the `status` of a reply without text, otherwise `below` the reply. */
export function useConnectionNotice(chat: ChatSession): { status?: string; below?: string } {
  const { text } = useCopy(getChatScreenCopy);
  const { isConnected } = useNetworkStatus();
  const place = useStore(chat.turn, (state) => {
    if (state.status === 'idle' || (isConnected && !isLost(state))) return null;
    const { kind, replyId } = state.turn;
    // The status line of an agent's reply only shows the agent's own work.
    return kind === 'agent' || chat.messages.getMessage(replyId)?.content.trim() ? 'below' : 'status';
  });
  return place ? { [place]: text('activity.reconnecting') } : {};
}
