import {
  AudioModule,
  AudioQuality,
  getRecordingPermissionsAsync,
  IOSOutputFormat,
  type RecordingOptions,
  requestRecordingPermissionsAsync,
} from 'expo-audio';
import { Platform } from 'react-native';
import { createStore } from '@/services/createStore';
import { fileAt, placeInCache } from '../files/phoneFiles';
import { ensurePermission } from '../screen/systemWindows';
import { isDevelopmentHost } from '../system/developmentHost';
import { requestNotificationPermission } from '../system/requestNotificationPermission';
import { activateForRecording, releaseRecording } from './audioSession';
import { m4aOfAac } from './m4aOfAac';
import { pauseAllPlayers } from './playing';
import type { RecordedAudio, Recorder, RecorderOptions, Recording, WhenAway } from './recorder.types';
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

/** Records speech on phones. `Recorder` describes the functions. */

const isAndroid = Platform.OS === 'android';
const IN_BACKGROUND: WhenAway = isAndroid ? 'unlessRestricted' : 'goesOn';
/**
 * For recordings that `rescue` can return. After the app was killed, raw AAC can be read, but an unfinished M4A file
 * can't.
 */
const RAW_AAC = { outputFormat: 'aac_adts', extension: '.aac', directory: 'document' } as const;

/** Returns the native recorder's options: unlike `RecordingOptions`, they aren't nested by platform. */
function createSpeechRecordingOptions({
  isMeteringEnabled,
  useFallbackBitrate,
  canBeRescued,
}: RecorderOptions) {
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
  if (isAndroid) return { ...common, ...android, ...(canBeRescued && RAW_AAC), bitRate };

  const ios: RecordingOptions['ios'] = {
    outputFormat: IOSOutputFormat.MPEG4AAC,
    audioQuality: AudioQuality.MEDIUM,
    sampleRate: 44_100,
    linearPCMBitDepth: 16,
    linearPCMIsBigEndian: false,
    linearPCMIsFloat: false,
  };
  // The higher sample rate needs a higher bit rate.
  return { ...common, ...ios, bitRate: bitRate * 2 };
}

const isRawAac = (uri: string) => uri.endsWith(RAW_AAC.extension);

/** Makes an M4A file from a raw AAC recording, if there is room. Returns null if it has no sound. */
async function toM4a(uri: string): Promise<RecordedAudio | null> {
  const rawFile = fileAt(uri);
  let durationMs = 0;
  try {
    const sound = rawFile.exists ? m4aOfAac(await rawFile.bytes()) : null;
    if (!sound) return null;
    durationMs = sound.durationMs;
    const file = placeInCache({ name: rawFile.name.replace(RAW_AAC.extension, SPEECH_RECORDING_EXTENSION) });
    file.write(sound.bytes);
    return { uri: file.uri, mimeType: SPEECH_RECORDING_MIME_TYPE, durationMs };
  } catch (error) {
    console.warn('[Audio] No room to make M4A of a recording:', error);
    return { uri, mimeType: 'audio/aac', durationMs };
  }
}

/**
 * Resolves when the latest recording has started. `stop` waits for the next part of a meeting before it converts the
 * last one, which may block the app.
 */
let latestStart: Promise<unknown> = Promise.resolve();

export const recorder: Recorder = {
  hasPermission: async () => (await getRecordingPermissionsAsync()).granted,
  requestPermission: () => ensurePermission(getRecordingPermissionsAsync, requestRecordingPermissionsAsync),

  async enterRecordingMode(holder, { inBackground } = { inBackground: false }) {
    pauseAllPlayers();
    const recordsInBackground = inBackground && (await requestNotificationPermission());
    if (inBackground) recorder.whenAway.set(recordsInBackground ? IN_BACKGROUND : 'stops');
    await activateForRecording(holder, { inBackground, recordsInBackground });
  },
  leaveRecordingMode: releaseRecording,
  whenAway: createStore(isDevelopmentHost ? 'stops' : IN_BACKGROUND),

  rescue: async (uri) => (isRawAac(uri) ? toM4a(uri) : null),

  start(options) {
    const started = start(options);
    latestStart = started.catch(() => {});
    return started;
  },
};

async function start(options: RecorderOptions): Promise<Recording> {
  const native = new AudioModule.AudioRecorder(createSpeechRecordingOptions(options));
  try {
    await native.prepareToRecordAsync();
    native.record(isAndroid && options.longestMs ? { forDuration: options.longestMs / 1000 } : undefined);
  } catch (error) {
    native.release();
    throw error;
  }
  const { uri } = native;
  // After an error, Android still reports that it is recording.
  let hasFailed = false;
  // Only sent when the recording ends.
  native.addListener('recordingStatusUpdate', ({ hasError }) => {
    hasFailed ||= hasError;
    options.onEnd?.();
  });
  // Both systems forget the duration once the recording has ended.
  let durationMs = 0;
  /** The highest level since the last `readLevel`. Android's status only covers the time since the previous status. */
  let highestLevel: number | null = null;
  const readStatus = () => {
    const status = native.getStatus();
    durationMs = Math.max(durationMs, status.durationMillis);
    if (status.metering !== undefined)
      highestLevel = Math.max(highestLevel ?? status.metering, status.metering);
    return status;
  };

  const endOnce = async () => {
    try {
      readStatus();
      await native.stop();
    } catch (error) {
      console.warn('[Audio] The recording did not stop cleanly:', error);
      durationMs = 0;
    }
    native.release();
    return durationMs;
  };
  let ending: Promise<number> | undefined;
  const end = () => {
    ending ??= endOnce();
    return ending;
  };

  return {
    uri,
    readLevel() {
      const { isRecording } = readStatus();
      const level = highestLevel;
      highestLevel = null;
      return isRecording && level !== null ? toMeterScale(level) : null;
    },
    recordedMs: () => {
      readStatus();
      return durationMs;
    },
    endedBy() {
      // Android closes the recorder after "Stop" in its notification and after `longestMs`, but not after an error.
      const isRecorderOpen = !isAndroid || readStatus().canRecord;
      if (!native.isRecording && !isRecorderOpen) return 'user';
      return hasFailed || !native.isRecording ? 'system' : null;
    },
    end,
    async stop() {
      await end();
      const audio = { uri, mimeType: SPEECH_RECORDING_MIME_TYPE, durationMs };
      if (!uri || !isRawAac(uri)) return audio;
      await latestStart;
      return (await toM4a(uri)) ?? { ...audio, uri: null };
    },
  };
}
