import {
  AudioModule,
  AudioQuality,
  getRecordingPermissionsAsync,
  IOSOutputFormat,
  type RecordingOptions,
  requestRecordingPermissionsAsync,
} from 'expo-audio';
import { Platform } from 'react-native';
import { askToNotify } from '../system/askToNotify';
import { holdRecordingMode, releaseRecordingMode } from './audioSession';
import type { Recorder, RecorderOptions } from './recorder.types';
import {
  MAX_RECORDING_UPLOAD_SIZE_BYTES,
  SPEECH_BITRATE,
  SPEECH_CHANNELS,
  SPEECH_FALLBACK_BITRATE,
  SPEECH_RECORDING_EXTENSION,
  SPEECH_RECORDING_MIME_TYPE,
  SPEECH_SAMPLE_RATE,
  toMeterScale,
} from './speech';

/** Flat, as the native recorder takes them: the package merges a platform's options only in its hook. */
function createSpeechRecordingOptions({ isMeteringEnabled, useFallbackBitrate }: RecorderOptions) {
  const bitRate = useFallbackBitrate ? SPEECH_FALLBACK_BITRATE : SPEECH_BITRATE;
  const common = {
    isMeteringEnabled,
    extension: SPEECH_RECORDING_EXTENSION,
    numberOfChannels: SPEECH_CHANNELS,
  };
  const android: RecordingOptions['android'] = {
    outputFormat: 'mpeg4',
    audioEncoder: 'aac',
    sampleRate: SPEECH_SAMPLE_RATE,
    maxFileSize: MAX_RECORDING_UPLOAD_SIZE_BYTES,
  };
  if (Platform.OS === 'android') return { ...common, ...android, bitRate };

  const ios: RecordingOptions['ios'] = {
    outputFormat: IOSOutputFormat.MPEG4AAC,
    audioQuality: AudioQuality.MEDIUM,
    sampleRate: 44_100,
    linearPCMBitDepth: 16,
    linearPCMIsBigEndian: false,
    linearPCMIsFloat: false,
  };
  return { ...common, ...ios, bitRate: bitRate * 2 };
}

export const recorder: Recorder = {
  hasPermission: async () => (await getRecordingPermissionsAsync()).granted,
  requestPermission: async () =>
    (await recorder.hasPermission()) || (await requestRecordingPermissionsAsync()).granted,

  async enterRecordingMode(holder, { inBackground } = { inBackground: false }) {
    const recordsInBackground = inBackground && (await askToNotify());
    await holdRecordingMode(holder, { inBackground, recordsInBackground });
  },
  leaveRecordingMode: releaseRecordingMode,

  async start(options) {
    const native = new AudioModule.AudioRecorder(createSpeechRecordingOptions(options));
    try {
      await native.prepareToRecordAsync();
      native.record();
    } catch (error) {
      native.release();
      throw error;
    }
    const { uri } = native;
    // After an error Android goes on saying that it records.
    let hasFailed = false;
    native.addListener('recordingStatusUpdate', ({ hasError }) => {
      hasFailed ||= hasError;
    });
    // Both systems forget the length once the recording has ended, also when they ended it themselves.
    let durationMs = 0;
    const readStatus = () => {
      const status = native.getStatus();
      durationMs = Math.max(durationMs, status.durationMillis);
      return status;
    };

    return {
      readLevel() {
        const { isRecording, metering } = readStatus();
        return isRecording && metering !== undefined ? toMeterScale(metering) : null;
      },
      recordedMs: () => {
        readStatus();
        return durationMs;
      },
      endedBy() {
        // Android's notification closes the recorder. Whatever else ends it leaves it open.
        const isOpen = Platform.OS !== 'android' || readStatus().canRecord;
        if (!native.isRecording && !isOpen) return 'user';
        return hasFailed || !native.isRecording ? 'system' : null;
      },
      async stop() {
        try {
          readStatus();
          await native.stop();
        } catch (error) {
          console.warn('[Audio] The recording did not stop cleanly:', error);
          durationMs = 0;
        }
        native.release();
        return { uri, mimeType: SPEECH_RECORDING_MIME_TYPE, durationMs };
      },
    };
  },
};
