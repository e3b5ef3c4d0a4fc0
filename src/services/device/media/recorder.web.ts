import { createStore } from '@/services/createStore';
import { blobAddress, keepBlob, readBlob } from '../files/browserFiles';
import { keptAddress } from '../files/keptAddress';
import { randomUuid } from '../system/randomUuid';
import { silencePlayers } from './playing';
import type { Recorder, WhenAway } from './recorder.types';
import { SPEECH_BITRATE, SPEECH_CHANNELS, SPEECH_FALLBACK_BITRATE, toMeterScale } from './speech';

const LATE_SOUND_MS = 1000;
/** A tab that ends in the midst of a recording loses no more than that. */
const KEPT_EVERY_MS = 5000;

const openMicrophone = () =>
  navigator.mediaDevices.getUserMedia({ audio: { channelCount: SPEECH_CHANNELS } });

function closeMicrophone(stream: MediaStream) {
  for (const track of stream.getTracks()) track.stop();
}

/**
 * The next segment of a meeting begins as the last one ends, and goes on with its microphone: Safari opens none for a
 * page out of sight.
 */
const justLeft = new Set<MediaStream>();

function leaveMicrophone(stream: MediaStream) {
  justLeft.add(stream);
  setTimeout(() => justLeft.delete(stream) && closeMicrophone(stream));
}

async function takeMicrophone() {
  // In Safari, one that another page has taken over stays muted.
  const stream = [...justLeft].find((left) =>
    left.getTracks().every(({ readyState, muted }) => readyState === 'live' && !muted),
  );
  if (!stream) return openMicrophone();
  justLeft.delete(stream);
  return stream;
}

/** The peak of the last third of a second, so that nothing falls between two readings. */
function createMeter(stream: MediaStream) {
  const context = new AudioContext();
  const analyser = new AnalyserNode(context, { fftSize: 16_384 });
  const samples = new Float32Array(analyser.fftSize);
  context.createMediaStreamSource(stream).connect(analyser);
  return {
    read() {
      // A context that the browser holds back hears nothing, which isn't the microphone's silence.
      if (context.state !== 'running') return null;
      analyser.getFloatTimeDomainData(samples);
      const peak = samples.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0);
      return toMeterScale(20 * Math.log10(peak));
    },
    /** The sound's own clock. */
    heardMs: () => (context.state === 'running' ? context.currentTime * 1000 : null),
    close: () => void context.close(),
  };
}

export const recorder: Recorder = {
  async isMissing() {
    // A page that isn't secure has no devices at all.
    if (!navigator.mediaDevices) return true;
    // They are listed, without their names, also before the user has allowed anything.
    return navigator.mediaDevices.enumerateDevices().then(
      (devices) => !devices.some(({ kind }) => kind === 'audioinput'),
      () => false,
    );
  },

  hasPermission: () =>
    navigator.permissions.query({ name: 'microphone' }).then(
      ({ state }) => state === 'granted',
      () => false,
    ),

  async requestPermission() {
    if (await recorder.hasPermission()) return true;
    try {
      closeMicrophone(await openMicrophone());
      return true;
    } catch (error) {
      // Any other failure is for the start to report.
      return !(error instanceof DOMException && error.name === 'NotAllowedError');
    }
  },

  // Browsers have no modes, and record on in a hidden tab.
  enterRecordingMode: async () => silencePlayers(),
  leaveRecordingMode: async () => {},
  // A computer's goes on in a hidden tab; a phone's browser may be stopped.
  whenAway: createStore<WhenAway>('stops'),

  async rescue(uri) {
    const kept = await readBlob(uri).catch(() => null);
    if (!kept) return null;
    const mimeType = kept.type.split(';')[0] || 'audio/webm';
    try {
      const audio = new Blob([await kept.arrayBuffer()], { type: mimeType });
      // The file doesn't tell how long it is.
      const { duration } = await new OfflineAudioContext(1, 1, 8000).decodeAudioData(
        await audio.arrayBuffer(),
      );
      return { uri: await blobAddress(audio), mimeType, durationMs: duration * 1000 };
    } catch (error) {
      console.warn('[recorder] What a closed tab has left can’t be played:', error);
      return null;
    }
  },

  async start({ isMeteringEnabled, useFallbackBitrate, outlastsApp = false, onEnd }) {
    const stream = await takeMicrophone();
    try {
      const isWebm = MediaRecorder.isTypeSupported('audio/webm');
      const media = new MediaRecorder(stream, {
        mimeType: isWebm ? 'audio/webm' : undefined,
        audioBitsPerSecond: useFallbackBitrate ? SPEECH_FALLBACK_BITRATE : SPEECH_BITRATE,
      });
      const pieces: Blob[] = [];
      const path = `being-recorded/${randomUuid()}`;
      let keeping = Promise.resolve();
      media.ondataavailable = ({ data }) => {
        pieces.push(data);
        if (!outlastsApp || media.state !== 'recording') return;
        keeping = keepBlob(new Blob(pieces, { type: data.type }), path).catch((error) =>
          console.warn('[recorder] Couldn’t keep what has been recorded so far:', error),
        );
      };
      // It also ends by itself, when the microphone is unplugged.
      const ended = new Promise<number>((resolve) => {
        media.onstop = () => {
          resolve(performance.now());
          onEnd?.();
        };
      });
      // Also MP4, which is all that Safari records, can be played up to where it was cut off.
      media.start(outlastsApp ? KEPT_EVERY_MS : undefined);
      const startedAt = performance.now();
      const meter = isMeteringEnabled ? createMeter(stream) : null;
      const endOnce = async () => {
        if (media.state === 'recording') media.stop();
        const passedMs = (await ended) - startedAt;
        const heardMs = meter?.heardMs() ?? passedMs;
        meter?.close();
        leaveMicrophone(stream);
        // The page's clock may run on while the device sleeps. The sound's begins a little late.
        return passedMs - heardMs > LATE_SOUND_MS ? heardMs : passedMs;
      };
      let ending: Promise<number> | undefined;
      const end = () => {
        ending ??= endOnce();
        return ending;
      };

      return {
        uri: outlastsApp ? keptAddress(path) : null,
        readLevel: () => (meter && media.state === 'recording' ? meter.read() : null),
        recordedMs: () => meter?.heardMs() ?? null,
        endedBy: () => (media.state === 'recording' ? null : 'system'),
        end,
        async stop() {
          const durationMs = await end();
          // A late write would bring back the file that is now deleted.
          await keeping;
          const mimeType = pieces[0]?.type.split(';')[0] || 'audio/webm';
          const audio = new Blob(pieces, { type: mimeType });
          return { uri: audio.size > 0 ? await blobAddress(audio) : null, mimeType, durationMs };
        },
      };
    } catch (error) {
      closeMicrophone(stream);
      throw error;
    }
  },
};
