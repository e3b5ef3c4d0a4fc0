import { getIosChatRuntimeCopy } from '@/i18n/chatRuntime.copy';
import { currentCopy } from '@/i18n/copy';
import { showAlert } from './alerts';
import { recorder } from './device/media/recorder';

/** Whether the device has a microphone. Tells the user when it has none. */
export async function findMicrophone() {
  if (!(await recorder.isMissing?.())) return true;
  const { text } = currentCopy(getIosChatRuntimeCopy);
  showAlert(text('voice.missingTitle'), text('voice.missingBody'));
  return false;
}
