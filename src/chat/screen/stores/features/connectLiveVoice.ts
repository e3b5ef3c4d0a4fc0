import { storedDraftOf } from '@/chat/composer/data/draft';
import { currentIosUiText } from '@/i18n/uiText';
import { showAlert } from '@/services/alerts';
import { type Stop, stopAll, watch, watchValue } from '@/services/watchStores';
import { isCallActive } from '@/voice/engine/liveVoice';
import { liveVoiceTexts } from '@/voice/engine/liveVoiceTexts.copy';
import type { ChatSession } from '../chatSession';
import { endCallOfOtherChat, followCallsChat } from './callsChat';
import { handOverToChat } from './callsHandOver';
import { reportPlaceToCall } from './callsPlace';
import { followCallsTasks } from './callsTasks';
import { showCaptions } from './liveCaptions';
import { changeVoice, NO_VOICE } from './voice';

/** Tells the voice call what is open and selected in the chat, and shows the call in the chat. */
export const connectLiveVoice = (chat: ChatSession): Stop =>
  stopAll([
    showCaptions(chat),
    endCallOfOtherChat(chat),
    reportPlaceToCall(chat),
    followCallsChat(chat),
    followCallsTasks(chat),
    handOverToChat(chat),
    storeCallsText(chat),
    cleanUpAfterCall(chat),
    reportLostCall(chat),
    chat.callPersona.start(),
    chat.call.start(),
    // Called at the end.
    () => changeVoice(chat, NO_VOICE),
  ]);

/** Stores what the user types during a call with the chat's draft. */
const storeCallsText = ({ call, draft }: ChatSession): Stop =>
  watch([call.message], () => draft.storeTextInOtherField(storedDraftOf(call.message.snapshot()).text));

const cleanUpAfterCall = ({ call, callPersona, draft, sheets }: ChatSession): Stop =>
  watchValue(
    [sheets, call],
    () => !sheets.snapshot().liveVoice && !isCallActive(call.snapshot()),
    (isOver) => {
      if (!isOver) return;
      callPersona.forgetPick();
      call.isComposing.set(false);
      // Moves unsent text of the call into the composer. Keep watching: text that can't be sent returns to the call's
      // field.
      return watch([call.message], () => draft.prepend(call.message.takeOut()));
    },
  );

/** The call's overlay shows why a call has ended. While it is closed, the user would go on talking to nobody. */
const reportLostCall = ({ call, sheets }: ChatSession): Stop =>
  watchValue(
    [call],
    () => isCallActive(call.snapshot()),
    (isActive) => {
      const { error } = call.snapshot();
      if (isActive || !error || sheets.snapshot().liveVoice) return;
      showAlert(currentIosUiText(liveVoiceTexts, 'Your voice call has ended'), error, undefined, {
        isUnexpected: true,
      });
    },
  );
