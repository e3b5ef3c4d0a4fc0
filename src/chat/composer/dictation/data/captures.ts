import { ApiError } from '@/services/apiErrors';
import { deleteFile, writeCacheFile } from '@/services/device/files/localFiles';
import { pcmMicrophone } from '@/services/device/liveAudio/pcmMicrophone';
import { recorder } from '@/services/device/media/recorder';
import { haptics } from '@/services/device/system/haptics';
import { requestCancelled } from '@/services/requests';
import { getDictationToken, transcribeVoiceAudio } from './dictationApi';
import { openScribeSession } from './dictationSession';
import { mergeDictationText } from './dictationText';
import { createUnheardSpeech } from './unheardSpeech';

/** One way from the microphone to a text. */
export type Capture = {
  /** Turns the microphone off. Never fails, and may be called again. */
  stopListening: () => Promise<void>;
  /** After that: brings the words that are still missing. After a failure it may be called again. */
  finish: () => Promise<void>;
};

export type CaptureOptions = {
  /** What stands in the input. */
  previousText: string;
  /** Once it is aborted nothing more is sent or awaited. */
  signal: AbortSignal;
  /** All that has been dictated so far. */
  onText: (text: string) => void;
  /** It hears nothing more, though nobody asked it to end; `notify` when the user has to know of it. */
  onEnd: (notify: boolean) => void;
};

/** A failure's alert asks the user to try again: for this long that records a file, which needs no provider. */
const LIVE_PAUSE_MS = 5 * 60_000;
let livePausedUntil = 0;

/** Twenty seconds: a line can hang without closing. */
const LONGEST_UNANSWERED_CHUNKS = 200;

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
  const unheard = createUnheardSpeech();
  let finalText = '';
  let unansweredChunks = 0;

  function fail({ type, message, notify }: { type: string; message: string; notify: boolean }) {
    if (signal.aborted) return;
    console.warn('[VoiceRecorder] Dictation ended:', type, message);
    if (notify) pauseLive();
    onEnd(notify || unheard.isThere());
  }

  async function transcribeUnheard() {
    const file = { name: 'dictation.wav', mimeType: 'audio/wav' };
    const { uri } = await writeCacheFile(file, { base64: unheard.toWav() });
    try {
      const transcript = await transcribeVoiceAudio({ uri, mimeType: file.mimeType }, signal);
      unheard.clear();
      if (transcript) onText(mergeDictationText(finalText, transcript));
    } finally {
      void deleteFile(uri).catch(() => {});
    }
  }

  const endpoint = await getDictationToken().catch((error) => {
    // Offline or refused, a file would fail as well, and only after the user has said it all.
    if (error instanceof ApiError && error.httpStatus >= 500) pauseLive();
    throw error;
  });
  if (signal.aborted) throw requestCancelled();
  const session = await openScribeSession(endpoint, previousText, {
    onTranscript(text, isFinal) {
      unansweredChunks = 0;
      if (isFinal) {
        finalText = text;
        unheard.clear();
      }
      onText(text);
    },
    onError: fail,
    onClose: () => onEnd(unheard.isThere()),
  }).catch(pauseLiveAndThrow);
  if (signal.aborted) {
    session.abort();
    throw requestCancelled();
  }
  signal.addEventListener('abort', session.abort);

  const stream = await pcmMicrophone
    .start({
      onChunk(chunk) {
        session.sendAudio(chunk.base64);
        unheard.add(chunk);
        if (unheard.isThere() && ++unansweredChunks === LONGEST_UNANSWERED_CHUNKS)
          fail({ type: 'no_answer', message: 'No text comes back', notify: true });
      },
      onError: ({ message }) => fail({ type: 'microphone', message, notify: true }),
    })
    .catch(pauseLiveAndThrow);
  return {
    stopListening: stream.stop,
    async finish() {
      haptics.lightImpact();
      await session.finalize();
      if (unheard.isThere() && !signal.aborted) await transcribeUnheard();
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
