import { getChatScreenCopy } from '@/i18n/chatScreen.copy';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import type { ChatSession } from '../chatSession';
import type { TurnState } from './turn';

function findTrouble(state: TurnState) {
  if (state.status !== 'interrupted' && state.status !== 'recovering') return null;
  // An agent's reply goes on growing while its run is asked for it.
  if (state.status === 'recovering' && state.turn.kind === 'agent') return null;
  return 'activity.reconnecting';
}

/**
 * Why the reply stands still, while its stream is lost: as the `status` in place of a reply that has no
 * words yet, else `below` what it has.
 */
export function useConnectionNotice(chat: ChatSession): { status?: string; below?: string } {
  const { text } = useCopy(getChatScreenCopy);
  const trouble = useStore(chat.turn, findTrouble);
  const hasWords = useStore(
    chat.turn,
    (state) =>
      state.status !== 'idle' && Boolean(chat.messages.getMessage(state.turn.replyId)?.content.trim()),
  );
  if (!trouble) return {};
  return hasWords ? { below: text(trouble) } : { status: text(trouble) };
}
