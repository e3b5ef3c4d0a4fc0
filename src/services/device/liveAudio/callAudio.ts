import { Platform } from 'react-native';
import type { SessionOptions } from 'react-native-audio-api/lib/typescript/system/types';
import { createTaskQueue } from '@/services/taskQueue';
import { setCallConfiguration, setUpSession } from '../media/audioSession';
import { recorder } from '../media/recorder';
import { loadAudioApi } from './audioApi';
import type { CallAudio, CallTransport } from './callAudio.types';
import { watchHeadphones } from './headphones';

/** A call may end while its audio is still being set up. */
const enqueue = createTaskQueue();
let isInCall = false;
let transport: CallTransport = 'pcm';

const MODES: Record<CallTransport, SessionOptions> = {
  pcm: { iosMode: 'voiceChat', iosOptions: ['defaultToSpeaker', 'allowBluetoothHFP'] },
  webRtc: {
    iosMode: 'default',
    iosOptions: ['defaultToSpeaker', 'duckOthers', 'allowBluetoothHFP', 'allowBluetoothA2DP', 'allowAirPlay'],
  },
};

/** audioSession.ts runs this whenever it sets up the session during a call. */
async function configureCall() {
  const manager = loadAudioApi()?.AudioManager;
  // The package ignores options that it has already set, even if they have changed since. So one option is switched off
  // and on.
  for (const iosAllowHaptics of [false, true])
    manager?.setAudioSessionOptions({ iosCategory: 'playAndRecord', ...MODES[transport], iosAllowHaptics });
  await manager?.setAudioSessionActivity(true);
}

export const callAudio: CallAudio = {
  enter: (newTransport = 'pcm') =>
    enqueue(async () => {
      transport = newTransport;
      const manager = loadAudioApi()?.AudioManager;
      if (isInCall) {
        await setUpSession();
      } else {
        isInCall = true;
        setCallConfiguration(configureCall);
        // On Android, background recording needs a notification, which calls don't show.
        await recorder.enterRecordingMode('voice', { inBackground: Platform.OS === 'ios' });
        manager?.observeAudioInterruptions('gainTransient');
        // Nothing else restarts a WebRTC call's audio after an interruption.
        if (newTransport === 'webRtc') manager?.activelyReclaimSession(true);
      }
      // Undefined in a build without the audio package.
      return manager !== undefined;
    }).catch(() => false),

  reassert: () =>
    enqueue(async () => {
      if (isInCall) await setUpSession();
    }).catch(() => {}),

  leave: () =>
    enqueue(async () => {
      if (!isInCall) return;
      isInCall = false;
      setCallConfiguration(null);
      const manager = loadAudioApi()?.AudioManager;
      manager?.observeAudioInterruptions(false);
      if (transport === 'webRtc') manager?.activelyReclaimSession(false);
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
      // Setting up the session causes a "CategoryChange". A listener that sets it up again would run forever.
      if (reason !== 'CategoryChange') listener();
    });
    return () => subscription?.remove();
  },
};
