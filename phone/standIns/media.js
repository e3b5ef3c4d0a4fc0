// Replaces native packages in the tests of the phone app: sound, video, the camera and calls.

import { audioSession } from '../kit/audioSession';
import { askPermission, device, isAndroid, listen, readPermission } from '../kit/device';
import { setInterval, setTimeout } from '../kit/phoneTimers';
import { makeCacheFile } from './files';
import { nativeView } from './screen';

const { SharedObject } = globalThis.expo;

/** What expo-audio manages: its latest settings, players and recorders. */
const audio = { mode: {}, players: new Set(), recorders: new Set() };

// expo-audio pauses these in the background, and resumes them afterwards, even hours later.
listen('appState', (state) => {
  const { shouldPlayInBackground, allowsBackgroundRecording } = audio.mode;
  const watched = [
    ...(shouldPlayInBackground ? [] : audio.players),
    ...(allowsBackgroundRecording ? [] : audio.recorders),
  ];
  if (state === 'background') for (const one of watched) one.suspend();
  if (state === 'active') for (const one of watched) one.resume();
});

// On Android, expo-audio also pauses its players during a phone call.
listen('interruption', ({ type }) => {
  if (isAndroid()) for (const player of audio.players) type === 'began' ? player.suspend() : player.resume();
});

/** A sound that loads at once and lasts a minute. Like a real one, it plays until it is paused or released. */
class Player extends SharedObject {
  status = 'readyToPlay';
  currentTime = 0;
  duration = 60;
  isSuspended = false;
  constructor(setUpSession) {
    super();
    this.setUpSession = setUpSession;
    setTimeout(() => this.report());
  }
  get playing() {
    return device.playing.has(this);
  }
  report() {
    const { playing, currentTime, duration, status } = this;
    this.emit('playbackStatusUpdate', { isLoaded: true, playing, currentTime, duration });
    this.emit('statusChange', { status });
  }
  play() {
    device.playing.add(this);
    this.setUpSession(this);
    setTimeout(() => this.report());
  }
  pause() {
    device.playing.delete(this);
    this.setUpSession(this);
    setTimeout(() => this.report());
  }
  suspend() {
    if (!this.playing) return;
    this.isSuspended = true;
    this.pause();
  }
  resume() {
    if (this.isSuspended) this.play();
    this.isSuspended = false;
  }
  async seekTo(seconds) {
    this.currentTime = seconds;
  }
  setPlaybackRate() {}
  remove() {
    audio.players.delete(this);
  }
  release() {
    device.playing.delete(this);
  }
}

/**
 * As expo-audio does: playing activates the session, and the end of the last sound deactivates it, even if a recorder
 * or a call still needs it.
 */
const setUpForSound =
  ({ keepAudioSessionActive = false } = {}) =>
  (player) => {
    if (device.playing.has(player)) audioSession.setActive(true);
    else if (!keepAudioSessionActive)
      setTimeout(() => device.playing.size === 0 && audioSession.setActive(false), 100);
  };

/** As expo-video does: any change of a video sets the session up for films. */
function setUpForVideo(player) {
  const isHeard = device.playing.has(player) && !player.muted;
  const options = isHeard ? [] : ['mixWithOthers'];
  audioSession.set({ category: 'playback', mode: 'moviePlayback', options });
  if (isHeard) audioSession.setActive(true);
}

/** An AAC frame of 64 ms without a container, which the app can join to other frames. */
const AAC_FRAME = [0xff, 0xf1, 0x60, 0x40, 1, 31, 0xfc, 7];

/** How often Android's recorder reads from the microphone. */
const BUFFER_MS = 20;

/** Simulates expo-audio's recorder, which hears a steady voice. */
class AudioRecorder extends SharedObject {
  startedAt = null;
  isPrepared = false;
  isSuspended = false;
  levelReadAt = null;
  constructor(options) {
    super();
    this.options = options;
  }
  cutOff() {
    this.startedAt = null;
  }
  async prepareToRecordAsync() {
    if (device.refused.has('microphone')) throw new Error('Recording permission has not been granted');
    const { outputFormat, extension } = this.options;
    const sound = outputFormat === 'aac_adts' ? Uint8Array.from(Array(20).fill(AAC_FRAME).flat()) : 'bytes';
    this.uri = makeCacheFile(`recording${extension}`, sound).uri;
    await new Promise((resolve) => setTimeout(resolve, BUFFER_MS));
    this.isPrepared = true;
  }
  suspend() {
    this.isSuspended = this.isRecording;
    this.startedAt = null;
  }
  resume() {
    if (this.isSuspended) this.startedAt = Date.now();
    this.isSuspended = false;
  }
  record() {
    audio.recorders.add(this);
    audioSession.microphones.add(this);
    this.startedAt = Date.now();
    // Android's notification "Recording audio" has a button that ends all recordings.
    this.notification = listen('stopInNotification', () => this.stop());
  }
  get isRecording() {
    return this.startedAt !== null;
  }
  getStatus() {
    const { isRecording, startedAt } = this;
    const durationMillis = isRecording ? Date.now() - startedAt : 0;
    return { isRecording, canRecord: this.isPrepared, durationMillis, metering: this.readLevel() };
  }
  /**
   * Android returns the loudest sound since the last call. The first call returns silence, as does one that follows at
   * once.
   */
  readLevel() {
    if (!isAndroid()) return -20;
    if (!this.isRecording) return undefined;
    const hasHeard = this.levelReadAt !== null && Date.now() - this.levelReadAt >= BUFFER_MS;
    this.levelReadAt = Date.now();
    return hasHeard ? -20 : -160;
  }
  async stop() {
    this.notification?.remove();
    audioSession.microphones.delete(this);
    audio.recorders.delete(this);
    this.startedAt = null;
    this.isPrepared = false;
    setTimeout(() =>
      this.emit('recordingStatusUpdate', { isFinished: true, hasError: false, url: this.uri }),
    );
  }
  release() {}
}

/** The recorder of react-native-audio-api, which passes on a steady hum ten times a second. */
class LiveRecorder {
  onAudioReady({ bufferLength }, listener) {
    const buffer = { getChannelData: () => new Float32Array(bufferLength).fill(0.2) };
    this.hear = () => listener({ buffer, numFrames: bufferLength });
    return { status: 'success' };
  }
  async start() {
    if (device.refused.has('microphone')) return { status: 'error', message: 'No permission' };
    this.restart();
    audioSession.microphones.add(this);
    return { status: 'success' };
  }
  restart() {
    this.timer = setInterval(() => this.hear?.(), 100);
  }
  cutOff() {
    clearInterval(this.timer);
  }
  async stop() {
    this.cutOff();
    audioSession.microphones.delete(this);
    return { status: 'success' };
  }
  clearOnAudioReady() {
    this.hear = null;
  }
  onError() {}
  clearOnError() {}
}

/** What react-native-audio-api remembers. It changes nothing while it believes that its last settings still apply. */
const remembered = { isOn: true, isActive: false, settings: null, haptics: false };

const AudioManager = {
  disableSessionManagement: () => Object.assign(remembered, { isOn: false }),
  setAudioSessionOptions({ iosCategory, iosMode, iosOptions, iosAllowHaptics }) {
    const settings = { category: iosCategory, mode: iosMode, options: iosOptions };
    const isSame =
      remembered.haptics === iosAllowHaptics &&
      JSON.stringify(remembered.settings) === JSON.stringify(settings);
    Object.assign(remembered, { isOn: true, settings, haptics: iosAllowHaptics });
    if (!isSame && remembered.isActive) audioSession.set(settings);
  },
  async setAudioSessionActivity(isActive) {
    if (!remembered.isOn || remembered.isActive === isActive) return;
    if (isActive) audioSession.set(remembered.settings);
    audioSession.setActive(isActive);
    remembered.isActive = isActive;
  },
  observeAudioInterruptions: (focus) =>
    Object.assign(audioSession, { appHandlesInterruptions: Boolean(focus) }),
  activelyReclaimSession() {},
  getDevicesInfo: async () => ({
    availableOutputs: ['Built-in Speaker', ...(device.headphones ? ['Bluetooth A2DP'] : [])].map(
      (category) => ({ category }),
    ),
  }),
  addSystemEventListener: listen,
};

/** The app's own native modules, which exist only on Android. */
export const nativeModules = {
  Headphones: isAndroid() ? { takeCall: () => Object.assign(audioSession, { speakerphone: false }) } : null,
};

export default {
  'expo-audio': () => ({
    ...jest.requireActual('expo-audio/build/RecordingConstants'),
    AudioModule: { AudioRecorder },
    createAudioPlayer(_source, options) {
      const player = new Player(setUpForSound(options));
      audio.players.add(player);
      return player;
    },
    getRecordingPermissionsAsync: readPermission('microphone'),
    requestRecordingPermissionsAsync: askPermission('microphone'),
    requestNotificationPermissionsAsync: askPermission('notifications'),
    async setAudioModeAsync(mode) {
      audio.mode = mode;
      const { allowsRecording } = mode;
      audioSession.speakerphone = !mode.shouldRouteThroughEarpiece;
      const speaker = allowsRecording ? ['defaultToSpeaker', 'allowBluetoothHFP'] : [];
      const category = allowsRecording ? 'playAndRecord' : 'playback';
      audioSession.set({ category, mode: 'default', options: ['duckOthers', ...speaker] });
    },
    setIsAudioActiveAsync: async (isActive) => audioSession.setActive(isActive),
  }),
  'expo-video': () => {
    const { useEffect, useState } = require('react');
    return {
      VideoView: 'VideoView',
      useVideoPlayer(_source, prepare) {
        const [player] = useState(() => {
          const created = new Player(setUpForVideo);
          prepare?.(created);
          return created;
        });
        useEffect(() => () => player.release(), [player]);
        return player;
      },
    };
  },
  'expo-camera': () => ({
    CameraView: nativeView('CameraView', {
      takePictureAsync: async () => ({ uri: makeCacheFile('still.jpg').uri, width: 1200, height: 900 }),
    }),
    Camera: {
      getCameraPermissionsAsync: readPermission('camera'),
      requestCameraPermissionsAsync: askPermission('camera'),
    },
  }),
  'react-native-audio-api': () => ({
    ...require('react-native-audio-api/mock'),
    AudioRecorder: LiveRecorder,
    AudioManager,
  }),
  // GPT-Live calls can't connect here: creating a connection fails.
  'react-native-webrtc': () => ({
    mediaDevices: {
      getUserMedia: async () => ({ getTracks: () => [], getAudioTracks: () => [], release() {} }),
    },
    RTCPeerConnection: class {
      constructor() {
        throw new Error('Failed to initialize PeerConnection');
      }
    },
  }),
};
