import { keptOf } from '@/chat/composer/data/draft';
import { type Stop, stopAll, watch, watchValue } from '@/services/watchStores';
import { isCallActive } from '@/voice/engine/liveVoice';
import type { ChatSession } from '../chatSession';
import { endCallOfOtherChat, followCallsChat } from './callsChat';
import { handOverToChat } from './callsHandOver';
import { tellCallItsPlace } from './callsPlace';
import { followCallsTasks } from './callsTasks';
import { showCaptions } from './liveCaptions';
import { NO_VOICE, showOfCall } from './voice';

/** Keeps a live voice call and the conversation in step, for as long as the screen lives. */
export const connectLiveVoice = (chat: ChatSession): Stop =>
  stopAll([
    showCaptions(chat),
    endCallOfOtherChat(chat),
    tellCallItsPlace(chat),
    followCallsChat(chat),
    followCallsTasks(chat),
    handOverToChat(chat),
    keepCallsMessage(chat),
    clearUpAfterCall(chat),
    chat.callPersona.start(),
    chat.call.start(),
    () => showOfCall(chat, NO_VOICE),
  ]);

/** Neither the app nor this screen takes along what is half-written for the call. */
const keepCallsMessage = ({ call, draft }: ChatSession): Stop =>
  watch([call.message], () => draft.keepToo(keptOf(call.message.snapshot()).text));

/** Once it has ended, and its screen has been left. */
const clearUpAfterCall = ({ call, callPersona, draft, sheets }: ChatSession): Stop =>
  watchValue(
    [sheets, call],
    () => !sheets.snapshot().liveVoice && !isCallActive(call.snapshot()),
    (isOver) => {
      if (!isOver) return;
      callPersona.forgetPick();
      call.isComposing.set(false);
      // What was written for the call, and hasn't left, is a message like any other now. It may come back late.
      return watch([call.message], () => draft.prepend(call.message.takeOut()));
    },
  );
