import { createTaskQueue } from '@/services/taskQueue';
import { recorder } from '../media/recorder';
import { loadAudioApi } from './audioApi';
import type { CallAudio } from './callAudio.types';

/** A call may end while its sound is still being set up. */
const inOrder = createTaskQueue();
let isInCall = false;

async function applyCallMode() {
  const manager = loadAudioApi()?.AudioManager;
  if (!manager) return false;
  // This hands iOS's session to the package, until `leave` takes it back.
  manager.setAudioSessionOptions({
    iosCategory: 'playAndRecord',
    iosMode: 'voiceChat',
    iosOptions: ['defaultToSpeaker', 'allowBluetoothHFP'],
    iosAllowHaptics: true,
  });
  await manager.setAudioSessionActivity(true);
  return true;
}

export const callAudio: CallAudio = {
  enter: () =>
    inOrder(async () => {
      if (!isInCall) {
        isInCall = true;
        await recorder.enterRecordingMode('voice', { inBackground: true });
        loadAudioApi()?.AudioManager.observeAudioInterruptions('gainTransient');
      }
      return applyCallMode();
    }).catch(() => false),

  reassert: () =>
    inOrder(async () => {
      if (isInCall) await applyCallMode();
    }).catch(() => {}),

  leave: () =>
    inOrder(async () => {
      if (!isInCall) return;
      isInCall = false;
      const manager = loadAudioApi()?.AudioManager;
      manager?.observeAudioInterruptions(false);
      manager?.disableSessionManagement();
      await recorder.leaveRecordingMode('voice');
    }).catch(() => {}),

  onInterruption(listener) {
    const manager = loadAudioApi()?.AudioManager;
    const subscription = manager?.addSystemEventListener('interruption', ({ type }) => listener(type));
    return () => subscription?.remove();
  },

  onRouteChange(listener) {
    const subscription = loadAudioApi()?.AudioManager.addSystemEventListener('routeChange', ({ reason }) => {
      // Our own set-up comes back as such a change: a listener that sets up again would never end.
      if (reason !== 'CategoryChange') listener();
    });
    return () => subscription?.remove();
  },
};
