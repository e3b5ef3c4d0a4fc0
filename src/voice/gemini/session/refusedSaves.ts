import { getChatScreenCopy } from '@/i18n/chatScreen.copy';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { currentCopy } from '@/i18n/copy';
import { currentIosUiText } from '@/i18n/uiText';
import { getUnsavedCopy } from '@/i18n/unsaved.copy';
import { showAlert } from '@/services/alerts';
import { ApiError, hasStatus } from '@/services/apiErrors';
import { copyText } from '@/services/device/system/clipboard';
import { isPermanentFailure } from '@/services/isPermanentFailure';
import { liveVoiceTexts } from '@/voice/engine/liveVoiceTexts.copy';
import type { LiveSavePayload } from './liveSessionApi';

/** Whether the service has rejected the call for good. After a 401 or 403, it may still save the call later. */
export const isRefusal = (error: unknown) =>
  error instanceof ApiError && isPermanentFailure(error) && !hasStatus(error, 401, 403);

function transcriptOf({ turns }: LiveSavePayload) {
  const { text } = currentCopy(getChatScreenCopy);
  return turns
    .map(
      ({ role, transcript }) =>
        `${text(role === 'user' ? 'speaker.user' : 'speaker.assistant')}: ${transcript}`,
    )
    .join('\n\n');
}

/** Offers to copy or discard the words of a call that can't be saved. Asks again after copying. */
export function showRefusedSave(save: LiveSavePayload, discard: () => void, copy?: 'copied' | 'failed') {
  const chatSecondary = currentCopy(getChatSecondaryCopy);
  const copyWords = () =>
    copyText(transcriptOf(save)).then(
      () => showRefusedSave(save, discard, 'copied'),
      () => showRefusedSave(save, discard, 'failed'),
    );
  showAlert(
    currentIosUiText(liveVoiceTexts, 'Your voice conversation couldn’t be saved'),
    currentIosUiText(
      liveVoiceTexts,
      'Its chat doesn’t take it. The words are kept on this device: copy them to put them elsewhere.',
    ),
    [
      {
        text: chatSecondary.text(copy === 'copied' ? 'action.copied' : 'action.copy'),
        onPress: () => void copyWords(),
      },
      { text: currentCopy(getUnsavedCopy).discard, style: 'destructive', onPress: discard },
      { text: currentCopy(getChatScreenCopy).text('action.notNow'), style: 'cancel' },
    ],
    // The first alert waits until the user isn't typing. After a press on "Copy", the next one appears at once.
    { isUnexpected: !copy },
  );
}
