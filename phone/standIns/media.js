import { device, permission } from '../kit/device';
import { makeCacheFile } from './files';
import { nativeView } from './screen';

const { SharedObject } = globalThis.expo;
const nothing = async () => {};

/** Loads at once, and is a minute long. Like the real one, it plays on until it is paused or released. */
class Player extends SharedObject {
  status = 'readyToPlay';
  currentTime = 0;
  duration = 60;
  constructor() {
    super();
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
    setTimeout(() => this.report());
  }
  pause() {
    device.playing.delete(this);
    setTimeout(() => this.report());
  }
  async seekTo(seconds) {
    this.currentTime = seconds;
  }
  setPlaybackRate() {}
  remove() {}
  release() {
    device.playing.delete(this);
  }
}

/** Hears a steady voice. */
class AudioRecorder extends SharedObject {
  startedAt = null;
  async prepareToRecordAsync() {
    if (device.refused.has('microphone')) throw new Error('Recording permission has not been granted');
    this.uri = makeCacheFile('recording.m4a').uri;
  }
  record() {
    this.startedAt = Date.now();
  }
  get isRecording() {
    return this.startedAt !== null;
  }
  getStatus() {
    const { isRecording, startedAt } = this;
    const durationMillis = isRecording ? Date.now() - startedAt : 0;
    return { isRecording, canRecord: isRecording, durationMillis, metering: -20 };
  }
  async stop() {
    this.startedAt = null;
  }
  release() {}
}

/** Hears a steady hum, ten times a second. */
class LiveRecorder {
  onAudioReady({ bufferLength }, listener) {
    const buffer = { getChannelData: () => new Float32Array(bufferLength).fill(0.2) };
    this.hear = () => listener({ buffer, numFrames: bufferLength });
    return { status: 'success' };
  }
  async start() {
    if (device.refused.has('microphone')) return { status: 'error', message: 'No permission' };
    this.timer = setInterval(() => this.hear?.(), 100);
    return { status: 'success' };
  }
  async stop() {
    clearInterval(this.timer);
    return { status: 'success' };
  }
  clearOnAudioReady() {
    this.hear = null;
  }
  onError() {}
  clearOnError() {}
}

export default {
  'expo-audio': () => ({
    ...jest.requireActual('expo-audio/build/RecordingConstants'),
    AudioModule: { AudioRecorder },
    createAudioPlayer: () => new Player(),
    getRecordingPermissionsAsync: permission('microphone'),
    requestRecordingPermissionsAsync: permission('microphone'),
    requestNotificationPermissionsAsync: permission('notifications'),
    setAudioModeAsync: nothing,
    setIsAudioActiveAsync: nothing,
  }),
  'expo-video': () => {
    const { useEffect, useState } = require('react');
    return {
      VideoView: 'VideoView',
      useVideoPlayer(_source, prepare) {
        const [player] = useState(() => {
          const created = new Player();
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
      getCameraPermissionsAsync: permission('camera'),
      requestCameraPermissionsAsync: permission('camera'),
    },
  }),
  'react-native-audio-api': () => ({
    ...require('react-native-audio-api/mock'),
    AudioRecorder: LiveRecorder,
    AudioManager: {
      disableSessionManagement() {},
      setAudioSessionOptions() {},
      setAudioSessionActivity: async () => {},
      observeAudioInterruptions() {},
      activelyReclaimSession() {},
      addSystemEventListener: () => ({ remove() {} }),
    },
  }),
  // Nothing here carries a call: its peer refuses, as one does without a network.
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
