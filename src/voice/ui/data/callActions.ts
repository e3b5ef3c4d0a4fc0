import { getIosChatChromeCopy } from '@/i18n/chatChrome.copy';
import { getChatScreenCopy } from '@/i18n/chatScreen.copy';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { currentCopy } from '@/i18n/copy';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { getUiMessages } from '@/i18n/uiMessages.copy';
import { showAlert } from '@/services/alerts';
import { requestCamera } from '@/services/device/media/CameraPreview';
import { openAppSettings } from '@/services/device/system/appSettings';
import { haptics } from '@/services/device/system/haptics';
import { isCallActive, type LiveVoiceController } from '@/voice/engine/liveVoice';
import { sayInCall } from '@/voice/engine/sayInCall';

// What the overlay's buttons do to a call.

type Call = LiveVoiceController;

const HOLD_HAPTIC_MS = 150;

const chatText = () => currentCopy(getChatScreenCopy).text;
const notNow = () => ({ text: chatText()('action.notNow'), style: 'cancel' }) as const;

/** Only the text of the error tells whether this build of the app lacks something that a call needs. */
export function findBuildProblem(error: string | null) {
  if (/native module was not found|rebuild your dev build/i.test(error ?? '')) return 'needsRebuild';
  return /dev build|production build|native module|prebuild|expo go/i.test(error ?? '') ? 'noAudio' : null;
}

/** If it fails, the call's state shows that. */
export function connect(call: Call) {
  haptics.mediumImpact();
  call.connect().catch(() => {});
}

export const endCall = (call: Call) => call.disconnect({ queueOnFailure: true }).catch(() => {});

export function handleTapToInterrupt(call: Call) {
  if (!call.snapshot().isModelSpeaking) return;
  haptics.mediumImpact();
  call.tapToInterrupt();
  if (call.snapshot().isMicMuted) call.toggleMic();
}

export async function sendMessage(call: Call) {
  const isSent = await sayInCall(call, call.message);
  // Shows the user the text that couldn't be sent.
  if (!isSent && call.message.hasText()) call.isComposing.set(true);
}

export function closeComposer(call: Call) {
  call.message.type('');
  call.isComposing.set(false);
}

export function showUploadsRunning() {
  const messages = currentCopy(getUiMessages);
  showAlert(messages['composerTools.attachFiles'], messages['contextUpload.processing']);
}

export function handleStartOrStop(call: Call, isUploading: boolean) {
  const state = call.snapshot();
  if (state.isModelSpeaking) return handleTapToInterrupt(call);
  if (isCallActive(state)) {
    haptics.mediumImpact();
    return void endCall(call);
  }
  if (findBuildProblem(state.error)) {
    console.error('[GeminiLiveOverlay] Audio unavailable', state.error);
    return showAlert(chatText()('error.title'), chatText()('error.generic'));
  }
  return isUploading ? showUploadsRunning() : connect(call);
}

export function handleClose(call: Call, closeSheet: () => void, closeOverlay: () => void) {
  if (!isCallActive(call.snapshot())) {
    closeSheet();
    return closeOverlay();
  }
  const { endVoiceSession } = currentCopy(getIosChatChromeCopy);
  showAlert(endVoiceSession, chatText()('chat.voice'), [
    notNow(),
    {
      text: endVoiceSession,
      style: 'destructive',
      onPress() {
        closeSheet();
        endCall(call).then(() => {
          // Saving may take so long that the user is in another call by now.
          if (!isCallActive(call.snapshot())) closeOverlay();
        });
      },
    },
  ]);
}

/** Opens a muted microphone until the returned function is called. */
export function beginHoldToTalk(call: Call) {
  haptics.success();
  const hapticTimer = setTimeout(haptics.heavyImpact, HOLD_HAPTIC_MS);
  const { isMicMuted: wasMuted, isModelSpeaking } = call.snapshot();
  if (isModelSpeaking) call.tapToInterrupt();
  if (call.snapshot().isMicMuted) call.toggleMic();

  return () => {
    clearTimeout(hapticTimer);
    haptics.mediumImpact();
    const state = call.snapshot();
    if (!isCallActive(state)) return;
    // An incoming phone call may have muted the microphone meanwhile.
    if (wasMuted && !state.isMicMuted) call.toggleMic();
    call.flushAudio();
  };
}

/** The overlay doesn't show the error of a running call, so this shows an alert. */
function startSharing(call: Call, what: 'camera' | 'shareScreen') {
  if (what === 'camera') call.startCamera();
  else call.startScreenShare();
  const { videoMode, error } = call.snapshot();
  if (videoMode !== 'off' || !error) return;
  showAlert(currentCopy(getIosSurfaceLabelsCopy).live[what], error);
  call.clearError();
}

export async function toggleCamera(call: Call) {
  haptics.lightImpact();
  if (call.snapshot().videoMode === 'camera') return call.stopVideo();
  // With GPT-Live, `startSharing` only shows an error, which needs no permission.
  if (call.snapshot().liveProvider === 'gpt-live' || (await requestCamera())) {
    // The call may have ended while the system asked for permission.
    if (isCallActive(call.snapshot())) startSharing(call, 'camera');
    return;
  }
  const { text } = currentCopy(getChatSecondaryCopy);
  const toSettings = {
    text: currentCopy(getUiMessages)['settings.title'],
    onPress: () => openAppSettings?.(),
  };
  showAlert(
    text('attachment.permissionDenied'),
    text('attachment.cameraPermission'),
    openAppSettings ? [notNow(), toSettings] : undefined,
  );
}

export function toggleScreenShare(call: Call) {
  haptics.lightImpact();
  if (call.snapshot().videoMode === 'screen') call.stopScreenShare();
  else startSharing(call, 'shareScreen');
}

export function toggleSpeaker(call: Call) {
  haptics.lightImpact();
  call.toggleMute();
}
