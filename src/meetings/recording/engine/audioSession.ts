import { currentCopy } from '@/i18n/copy';
import { currentIosUiText } from '@/i18n/uiText';
import { type AlertButton, showAlert } from '@/services/alerts';
import { MicForegroundService } from '@/services/device/media/micForegroundService';
import { recorder } from '@/services/device/media/recorder';
import { openAppSettings } from '@/services/device/system/appSettings';
import { DEVELOPMENT_HOST_NAME, isDevelopmentHost } from '@/services/device/system/developmentHost';
import { ensureMicrophone } from '@/services/ensureMicrophone';
import { endCallForRecording } from '@/voice/engine/endCallForRecording';
import { hasShownDevHostRecordingWarning, markDevHostRecordingWarningShown } from '../data/recordingDraft';
import { isPaused, type RecordingSession, startWithoutPauses } from '../data/recordingSession';
import { getMeetingCreationCopy } from '../meetingCreation.copy';
import { recordingTexts } from '../recordingTexts.copy';
import { recordingLabel } from './lockScreen';

/**
 * Android's foreground service, with which a recording continues in the background. Null on other devices, and in Expo
 * Go during development.
 */
const service = isDevelopmentHost ? null : MicForegroundService;
const copy = () => currentCopy(getMeetingCreationCopy);
const ignore = () => {};

const startService = (title: string) =>
  service
    ?.start(copy().text('full.recording'), title)
    .catch((error) => console.warn('[MeetingRecording] Mic foreground service did not start:', error));

function alertRefusal() {
  const buttons: AlertButton[] = [{ text: copy().text('action.cancel'), style: 'cancel' }];
  if (openAppSettings)
    buttons.push({ text: currentIosUiText(recordingTexts, 'Open Settings'), onPress: openAppSettings });
  showAlert(
    currentIosUiText(recordingTexts, 'Microphone Permission'),
    currentIosUiText(recordingTexts, 'Microphone access is required to record audio.'),
    buttons,
  );
}

/** Returns whether the app may record. If the user has refused, or there is no microphone, an alert says so. */
export async function askForMicrophone(title: string) {
  if (!(await ensureMicrophone())) return false;
  // Android starts services only while the app is in the foreground, and the permission prompt puts it in the
  // background. So the service starts first.
  void startService(title);
  const isGranted = await recorder.requestPermission().catch((error) => {
    console.warn('[MeetingRecording] Permission check failed:', error);
    return null;
  });
  if (!isGranted) {
    if (isGranted === false) alertRefusal();
    service?.stop().catch(ignore);
    return false;
  }

  // Without the permission, Android may have refused the first start.
  await startService(title);
  if (isDevelopmentHost && !(await hasShownDevHostRecordingWarning())) {
    showAlert(
      `${copy().text('full.recording')} · ${DEVELOPMENT_HOST_NAME}`,
      copy().text('record.description'),
    );
    await markDevHostRecordingWarningShown();
  }
  return true;
}

export function claimAudioSession() {
  endCallForRecording();
  return recorder.enterRecordingMode('meeting', { inBackground: !isDevelopmentHost });
}

export async function releaseAudioSession() {
  await Promise.all([service?.stop().catch(ignore), recorder.leaveRecordingMode('meeting').catch(ignore)]);
}

/** Call this when the recording pauses, continues, or loses its sound, and after the device has slept. */
export function updateNotification(session: RecordingSession) {
  const hasPaused = isPaused(session);
  const status = hasPaused ? currentIosUiText(recordingTexts, 'Paused') : recordingLabel(session);
  service
    ?.update?.(status, session.title, hasPaused, hasPaused ? null : startWithoutPauses(session))
    .catch(ignore);
}

/** On Android, calls the listener regularly, even while the system delays the app's own timers. */
export function onServiceTick(listener: () => void) {
  const subscription = service?.addListener('onTick', listener);
  return () => subscription?.remove();
}
