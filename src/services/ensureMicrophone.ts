import { getIosChatRuntimeCopy } from '@/i18n/chatRuntime.copy';
import { currentCopy } from '@/i18n/copy';
import { getUiMessages } from '@/i18n/uiMessages.copy';
import { showAlert } from './alerts';
import { recorder } from './device/media/recorder';
import { openAppSettings } from './device/system/appSettings';

/** Returns whether the device has a microphone, and tells the user if it has none. */
export async function ensureMicrophone() {
  if (!(await recorder.isMissing?.())) return true;
  const { text } = currentCopy(getIosChatRuntimeCopy);
  showAlert(text('voice.missingTitle'), text('voice.missingBody'));
  return false;
}

/**
 * Asks for the permission to use the microphone. If there is no microphone or the user refuses, this tells them, and
 * returns false.
 */
export async function mayUseMicrophone() {
  if (!(await ensureMicrophone())) return false;
  const isAllowed = await recorder.requestPermission().catch((error) => {
    console.error('Error checking audio permissions:', error);
    return false;
  });
  if (isAllowed) return true;
  const { text } = currentCopy(getIosChatRuntimeCopy);
  const cancel = { text: currentCopy(getUiMessages)['actions.cancel'], style: 'cancel' as const };
  showAlert(
    text('voice.permissionTitle'),
    text('voice.permissionBody'),
    openAppSettings ? [cancel, { text: text('voice.openSettings'), onPress: openAppSettings }] : undefined,
  );
  return false;
}
