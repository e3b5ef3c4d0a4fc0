import { ApiError } from '@/services/apiErrors';
import { deleteFile } from '@/services/device/files/localFiles';
import { pcmMicrophone } from '@/services/device/liveAudio/pcmMicrophone';
import { recorder } from '@/services/device/media/recorder';
import { haptics } from '@/services/device/system/haptics';
import { requestCancelled } from '@/services/requests';
import { getDictationToken, transcribeVoiceAudio } from './dictationApi';
import { openScribeSession } from './dictationSession';

/** One way from the microphone to a text. */
export type Capture = {
  /** Turns the microphone off. Never fails, and may be called again. */
  stopListening: () => Promise<void>;
  /** After that: brings the words that are still missing. */
  finish: () => Promise<void>;
};

export type CaptureOptions = {
  /** What stands in the input. */
  previousText: string;
  /** Once it is aborted nothing more is sent or awaited. */
  signal: AbortSignal;
  /** All that has been dictated so far. */
  onText: (text: string) => void;
  /** It has ended by itself; `notify` when that is a failure for the user to know of. */
  onEnd: (notify: boolean) => void;
};

/** A failure's alert asks the user to try again: for this long that records a file, which needs no provider. */
const LIVE_PAUSE_MS = 5 * 60_000;
let livePausedUntil = 0;

export const startCapture = (options: CaptureOptions) =>
  pcmMicrophone.isAvailable() && Date.now() >= livePausedUntil
    ? startLiveCapture(options)
    : startFileCapture(options);

function pauseLive() {
  livePausedUntil = Date.now() + LIVE_PAUSE_MS;
}

function pauseLiveAndThrow(error: unknown): never {
  pauseLive();
  throw error;
}

async function startLiveCapture({ previousText, signal, onText, onEnd }: CaptureOptions): Promise<Capture> {
  function fail({ type, message, notify }: { type: string; message: string; notify: boolean }) {
    if (signal.aborted) return;
    console.warn('[VoiceRecorder] Dictation ended:', type, message);
    if (notify) pauseLive();
    onEnd(notify);
  }

  const endpoint = await getDictationToken().catch((error) => {
    // Offline or refused, a file would fail as well, and only after the user has said it all.
    if (error instanceof ApiError && error.httpStatus >= 500) pauseLive();
    throw error;
  });
  if (signal.aborted) throw requestCancelled();
  const session = await openScribeSession(endpoint, previousText, {
    onTranscript: onText,
    onError: fail,
    onClose: () => onEnd(false),
  }).catch(pauseLiveAndThrow);
  if (signal.aborted) {
    session.abort();
    throw requestCancelled();
  }
  signal.addEventListener('abort', session.abort);

  const stream = await pcmMicrophone
    .start({
      onChunk: ({ base64 }) => session.sendAudio(base64),
      onError: ({ message }) => fail({ type: 'microphone', message, notify: true }),
    })
    .catch(pauseLiveAndThrow);
  return {
    stopListening: stream.stop,
    finish() {
      haptics.lightImpact();
      return session.finalize();
    },
  };
}

const startSpeechRecording = () =>
  recorder.start({ isMeteringEnabled: false }).catch((error) => {
    console.warn('[Audio] Primary speech recording config failed, retrying with fallback', error);
    return recorder.start({ isMeteringEnabled: false, useFallbackBitrate: true });
  });

async function startFileCapture({ signal, onText }: CaptureOptions): Promise<Capture> {
  const recording = await startSpeechRecording();
  let stopped: ReturnType<typeof recording.stop> | undefined;
  const stop = () => {
    stopped ??= recording.stop();
    return stopped;
  };

  // Every dictation ends with an abort, and what was said isn't left lying on the device.
  const discard = () => void stop().then(({ uri }) => (uri ? deleteFile(uri).catch(() => {}) : undefined));
  if (signal.aborted) discard();
  else signal.addEventListener('abort', discard);

  return {
    stopListening: async () => void (await stop()),
    async finish() {
      const { uri, mimeType } = await stop();
      if (!uri) return;
      const transcript = await transcribeVoiceAudio({ uri, mimeType }, signal);
      if (transcript) onText(transcript);
      haptics.lightImpact();
    },
  };
}
