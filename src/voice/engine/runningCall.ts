import { currentIosUiText } from '@/i18n/uiText';
import { showAlert } from '@/services/alerts';
import { createStore } from '@/services/createStore';
import type { LiveVoiceController } from './liveVoice';
import { liveVoiceTexts } from './liveVoiceTexts.copy';

/** The call to which the microphone belongs, whichever screen is open. */
export const runningCall = createStore<LiveVoiceController | null>(null);

/** The controller of the chat that is the screen on top, if one is: there its call is within reach. */
export const callAtHand = createStore<LiveVoiceController | null>(null);

/** A microphone has one owner: the model would listen to a meeting, and answer aloud. */
export function endCallForRecording() {
  const call = runningCall.snapshot();
  if (!call) return;
  void call.disconnect();
  showAlert(
    currentIosUiText(liveVoiceTexts, 'Your voice call has ended'),
    currentIosUiText(
      liveVoiceTexts,
      'The recording needs the microphone. What was said is in the call’s chat.',
    ),
  );
}
