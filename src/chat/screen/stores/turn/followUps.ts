import { useStore } from '@/services/createStore';
import { type Stop, watchValue } from '@/services/watchStores';
import type { ChatSession } from '../chatSession';
import { chatIdOf } from '../conversation/conversation';
import { activeTurnStateOf, isBusy, type TurnState } from './turn';

// Follow-ups are messages that the user sends while a run is working on the reply.

const acceptsMessages = (state: TurnState) =>
  state.status !== 'idle' && state.turn.kind === 'harness' && state.runId !== null;

/** Returns the run that accepts answers, approvals and follow-ups, or null. */
export function runAcceptingMessages(chat: ChatSession) {
  const chatId = chatIdOf(chat);
  const runId = acceptsMessages(chat.turn.snapshot()) && activeTurnStateOf(chat)?.runId;
  return chatId && runId ? { chatId, runId } : null;
}

export function useCanSendWhileStreaming(chat: ChatSession) {
  const hasRun = useStore(chat.turn, acceptsMessages);
  const hasRecipe = useStore(chat.next, ({ recipe }) => recipe !== null);
  const needsOwnTurn = useStore(chat.next, ({ preset, skills }) => preset !== null || skills.length > 0);
  const isAnswering = useStore(chat.interaction, ({ questionnaires }) => questionnaires.length > 0);
  const isAgentMode = useStore(chat.selection, (selection) => selection.isAgentMode);
  return hasRun && !hasRecipe && !isAgentMode && (isAnswering || !needsOwnTurn);
}

/**
 * When no turn is running or being prepared, sends the messages that the last run didn't accept, or returns them to the
 * composer.
 */
export const startFollowUps = (chat: ChatSession): Stop =>
  watchValue(
    [chat.turn, chat.preparation],
    () => isBusy(chat),
    (busy) => {
      if (busy) return;
      const timer = setTimeout(chat.followUps.resolveWaiting);
      return () => clearTimeout(timer);
    },
  );
