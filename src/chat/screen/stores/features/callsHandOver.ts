import { invalidateAllChats } from '@/chat/data/chats';
import type { VoiceWorkHandoff } from '@/services/appEvents';
import { type Stop, stopAll, watchValue } from '@/services/watchStores';
import { isCallActive } from '@/voice/engine/liveVoice';
import { runningCall } from '@/voice/engine/runningCall';
import { onVoiceWorkHandoff } from '@/voice/tasks/workHandoff';
import type { ChatSession } from '../chatSession';
import { chatIdOf } from '../conversation/conversation';
import { closeSheet } from '../sheets';
import { showCallsChat } from './callsChat';
import { isCallInConversation } from './voice';

/** Closes the call's screen and shows its chat, when a task begins in the call or the user asks for it. */
export function handOverToChat(chat: ChatSession): Stop {
  const { call, sheets } = chat;
  const isCallShown = () => sheets.snapshot().liveVoice === true;
  const isUserBusy = () =>
    isCallActive(call.snapshot()) &&
    isCallShown() &&
    (call.isComposing.snapshot() || call.isHeldOrCovered.snapshot());
  /**
   * A task that began while the user was typing, holding the button to talk or using a sheet on the call's screen. Its
   * chat is shown afterwards, unless the call has ended.
   */
  let postponed: VoiceWorkHandoff | null = null;

  function handOver({ chatId: workChatId }: VoiceWorkHandoff) {
    const chatId = workChatId ?? call.snapshot().sessionChatId ?? chatIdOf(chat);
    closeSheet(chat, 'liveVoice');
    if (chatId) showCallsChat(chat, chatId);
    invalidateAllChats();
  }

  return stopAll([
    onVoiceWorkHandoff((event) => {
      // The call may belong to another chat screen.
      const running = runningCall.snapshot();
      if (running && running !== call) return;
      if (event.isByUser) return handOver(event);
      if (isUserBusy()) postponed = event;
      // Unless the user has left the call for another conversation.
      else if (isCallShown() || isCallInConversation(chat)) handOver(event);
    }),
    watchValue([call, call.isComposing, call.isHeldOrCovered, sheets], isUserBusy, (isStillBusy) => {
      if (isStillBusy) return;
      if (postponed && isCallActive(call.snapshot())) handOver(postponed);
      postponed = null;
    }),
  ]);
}
