import { Platform } from 'react-native';
import type { SessionOptions } from 'react-native-audio-api/lib/typescript/system/types';
import { createTaskQueue } from '@/services/taskQueue';
import { setCallSetUp, setUpSession } from '../media/audioSession';
import { recorder } from '../media/recorder';
import { loadAudioApi } from './audioApi';
import type { CallAudio, CallCarrier } from './callAudio.types';
import { watchHeadphones } from './headphones';

/** A call may end while its sound is still being set up. */
const inOrder = createTaskQueue();
let isInCall = false;
let carrier: CallCarrier = 'pcm';

const MODES: Record<CallCarrier, SessionOptions> = {
  pcm: { iosMode: 'voiceChat', iosOptions: ['defaultToSpeaker', 'allowBluetoothHFP'] },
  webRtc: {
    iosMode: 'default',
    iosOptions: ['defaultToSpeaker', 'duckOthers', 'allowBluetoothHFP', 'allowBluetoothA2DP', 'allowAirPlay'],
  },
};

async function setUp() {
  const manager = loadAudioApi()?.AudioManager;
  // This hands iOS's session to the package, until `leave` takes it back. While its own options stay the same, the
  // package leaves the session alone, whatever others have made of it: so one of them goes off and on.
  for (const iosAllowHaptics of [false, true])
    manager?.setAudioSessionOptions({ iosCategory: 'playAndRecord', ...MODES[carrier], iosAllowHaptics });
  await manager?.setAudioSessionActivity(true);
}

export const callAudio: CallAudio = {
  enter: (by = 'pcm') =>
    inOrder(async () => {
      carrier = by;
      const manager = loadAudioApi()?.AudioManager;
      if (isInCall) {
        await setUpSession();
      } else {
        isInCall = true;
        setCallSetUp(setUp);
        // Android would ask leave for a notification, and a call has none to go on under.
        await recorder.enterRecordingMode('voice', { inBackground: Platform.OS === 'ios' });
        manager?.observeAudioInterruptions('gainTransient');
        // Nobody restarts a WebRTC call's sound after an interruption, so the package takes it back.
        if (by === 'webRtc') manager?.activelyReclaimSession(true);
      }
      return manager !== undefined;
    }).catch(() => false),

  reassert: () =>
    inOrder(async () => {
      if (isInCall) await setUpSession();
    }).catch(() => {}),

  leave: () =>
    inOrder(async () => {
      if (!isInCall) return;
      isInCall = false;
      setCallSetUp(null);
      const manager = loadAudioApi()?.AudioManager;
      manager?.observeAudioInterruptions(false);
      if (carrier === 'webRtc') manager?.activelyReclaimSession(false);
      manager?.disableSessionManagement();
      await recorder.leaveRecordingMode('voice');
    }).catch(() => {}),

  onInterruption(listener) {
    const manager = loadAudioApi()?.AudioManager;
    const subscription = manager?.addSystemEventListener('interruption', ({ type }) => listener(type));
    return () => subscription?.remove();
  },

  onRouteChange(listener) {
    if (Platform.OS === 'android') return watchHeadphones(listener);
    const subscription = loadAudioApi()?.AudioManager.addSystemEventListener('routeChange', ({ reason }) => {
      // Our own set-up comes back as such a change: a listener that sets up again would never end.
      if (reason !== 'CategoryChange') listener();
    });
    return () => subscription?.remove();
  },
};
