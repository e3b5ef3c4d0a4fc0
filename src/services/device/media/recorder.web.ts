import { createStore } from '@/services/createStore';
import { keepBlob, readBlob, safeBlobUrl } from '../files/browserFiles';
import { keptAddress } from '../files/keptAddress';
import { hasMouse } from '../input/focusOnDesktop';
import { randomUuid } from '../system/randomUuid';
import { pauseAllPlayers } from './playing';
import type { Recorder, WhenAway } from './recorder.types';
import { SPEECH_BITRATE, SPEECH_CHANNELS, SPEECH_FALLBACK_BITRATE, toMeterScale } from './speech';

/** Records speech in browsers. `Recorder` describes the functions. */

const MAX_CLOCK_DIFFERENCE_MS = 1000;
/** If the tab closes during a recording, no more than this is lost. */
const SAVE_INTERVAL_MS = 5000;

/**
 * By default, browsers remove what the computer plays: in an online meeting, that is everybody else's voice. Chrome also
 * stops amplifying distant voices then, unless the other two settings are given.
 */
const openMicrophone = (hearsLoudspeakers = false) =>
  navigator.mediaDevices.getUserMedia({
    audio: {
      channelCount: SPEECH_CHANNELS,
      echoCancellation: !hearsLoudspeakers,
      autoGainControl: true,
      noiseSuppression: true,
    },
  });

function closeMicrophone(stream: MediaStream) {
  for (const track of stream.getTracks()) track.stop();
}

/**
 * The microphones of recordings that have just ended. A meeting's next part reuses one, because Safari opens none while
 * the page is hidden.
 */
const reusableMicrophones = new Set<MediaStream>();

/** Closes the microphone, unless the next recording begins immediately. */
function closeMicrophoneSoon(stream: MediaStream) {
  reusableMicrophones.add(stream);
  setTimeout(() => reusableMicrophones.delete(stream) && closeMicrophone(stream));
}

async function reuseOrOpenMicrophone(hearsLoudspeakers?: boolean) {
  // In Safari, a microphone that another page has taken over stays muted.
  const stream = [...reusableMicrophones].find((microphone) =>
    microphone.getTracks().every(({ readyState, muted }) => readyState === 'live' && !muted),
  );
  if (!stream) return openMicrophone(hearsLoudspeakers);
  reusableMicrophones.delete(stream);
  return stream;
}

/** Measures the peak of the last third of a second. */
function createMeter(stream: MediaStream) {
  const context = new AudioContext();
  const analyser = new AnalyserNode(context, { fftSize: 16_384 });
  const samples = new Float32Array(analyser.fftSize);
  context.createMediaStreamSource(stream).connect(analyser);
  return {
    read() {
      // A suspended context receives no sound.
      if (context.state !== 'running') return null;
      analyser.getFloatTimeDomainData(samples);
      const peak = samples.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0);
      return toMeterScale(20 * Math.log10(peak));
    },
    heardMs: () => (context.state === 'running' ? context.currentTime * 1000 : null),
    close: () => void context.close(),
  };
}

export const recorder: Recorder = {
  async isMissing() {
    // An insecure page has no `mediaDevices`.
    if (!navigator.mediaDevices) return true;
    // Browsers list the devices even without permission.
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
      // Any other error is reported by `start`.
      return !(error instanceof DOMException && error.name === 'NotAllowedError');
    }
  },

  // Browsers have no recording mode.
  enterRecordingMode: async () => pauseAllPlayers(),
  leaveRecordingMode: async () => {},
  // Phones may stop the browser when the user leaves it. A computer goes on recording in a hidden tab.
  whenAway: createStore<WhenAway>(hasMouse() ? 'goesOn' : 'stops'),

  async rescue(uri) {
    const savedAudio = await readBlob(uri).catch(() => null);
    if (!savedAudio) return null;
    const mimeType = savedAudio.type.split(';')[0] || 'audio/webm';
    try {
      const audio = new Blob([await savedAudio.arrayBuffer()], { type: mimeType });
      // The file doesn't contain its duration.
      const { duration } = await new OfflineAudioContext(1, 1, 8000).decodeAudioData(
        await audio.arrayBuffer(),
      );
      return { uri: await safeBlobUrl(audio), mimeType, durationMs: duration * 1000 };
    } catch (error) {
      console.warn('[recorder] What a closed tab has left can’t be played:', error);
      return null;
    }
  },

  async start({ isMeteringEnabled, useFallbackBitrate, canBeRescued = false, hearsLoudspeakers, onEnd }) {
    const stream = await reuseOrOpenMicrophone(hearsLoudspeakers);
    try {
      const isWebm = MediaRecorder.isTypeSupported('audio/webm');
      const media = new MediaRecorder(stream, {
        mimeType: isWebm ? 'audio/webm' : undefined,
        audioBitsPerSecond: useFallbackBitrate ? SPEECH_FALLBACK_BITRATE : SPEECH_BITRATE,
      });
      const pieces: Blob[] = [];
      const path = `being-recorded/${randomUuid()}`;
      let saving = Promise.resolve();
      media.ondataavailable = ({ data }) => {
        pieces.push(data);
        if (!canBeRescued || media.state !== 'recording') return;
        saving = keepBlob(new Blob(pieces, { type: data.type }), path).catch((error) =>
          console.warn('[recorder] Couldn’t keep what has been recorded so far:', error),
        );
      };
      // The recorder also stops when the microphone is unplugged.
      const stoppedAt = new Promise<number>((resolve) => {
        media.onstop = () => {
          resolve(performance.now());
          onEnd?.();
        };
      });
      // Pieces can be played even if the recording is cut off, also in Safari's MP4.
      media.start(canBeRescued ? SAVE_INTERVAL_MS : undefined);
      const startedAt = performance.now();
      const meter = isMeteringEnabled ? createMeter(stream) : null;
      const endOnce = async () => {
        if (media.state === 'recording') media.stop();
        const pageClockMs = (await stoppedAt) - startedAt;
        const audioClockMs = meter?.heardMs() ?? pageClockMs;
        meter?.close();
        closeMicrophoneSoon(stream);
        // If the page's clock is far ahead, the device has slept, and the audio's clock is right. Otherwise the page's
        // clock is more exact.
        return pageClockMs - audioClockMs > MAX_CLOCK_DIFFERENCE_MS ? audioClockMs : pageClockMs;
      };
      let ending: Promise<number> | undefined;
      const end = () => {
        ending ??= endOnce();
        return ending;
      };

      return {
        uri: canBeRescued ? keptAddress(path) : null,
        readLevel: () => (meter && media.state === 'recording' ? meter.read() : null),
        recordedMs: () => meter?.heardMs() ?? null,
        endedBy: () => (media.state === 'recording' ? null : 'system'),
        end,
        async stop() {
          const durationMs = await end();
          // Waits for the last write, which could otherwise restore the file after its deletion.
          await saving;
          const mimeType = pieces[0]?.type.split(';')[0] || 'audio/webm';
          const audio = new Blob(pieces, { type: mimeType });
          return { uri: audio.size > 0 ? await safeBlobUrl(audio) : null, mimeType, durationMs };
        },
      };
    } catch (error) {
      closeMicrophone(stream);
      throw error;
    }
  },
};
