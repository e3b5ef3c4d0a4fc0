import { currentIosUiText } from '@/i18n/uiText';
import { showAlert } from '@/services/alerts';
import { liveVoiceTexts } from './liveVoiceTexts.copy';
import { runningCall } from './runningCall';

/** Called when a recording begins. Otherwise the model would listen to the meeting and answer aloud. */
export function endCallForRecording() {
  const call = runningCall.snapshot();
  if (!call) return;
  void call.disconnect();
  showAlert(
    currentIosUiText(liveVoiceTexts, 'Your voice call has ended'),
    currentIosUiText(
      liveVoiceTexts,
      'The recording needs the microphone. What was said goes into the call’s chat.',
    ),
  );
}
