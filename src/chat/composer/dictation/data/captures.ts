import { ApiError } from '@/services/apiErrors';
import { deleteFile, writeCacheFile } from '@/services/device/files/localFiles';
import { pcmMicrophone } from '@/services/device/liveAudio/pcmMicrophone';
import { recorder } from '@/services/device/media/recorder';
import { haptics } from '@/services/device/system/haptics';
import { requestCancelled } from '@/services/requests';
import { getDictationToken, transcribeVoiceAudio } from './dictationApi';
import { openScribeSession } from './dictationSession';
import { mergeDictationText } from './dictationText';
import { createUntranscribedSpeech } from './untranscribedSpeech';

/** A recording that is turned into text, live over a socket or afterwards as a file. */
export type Capture = {
  /** Never throws, and can be called repeatedly. */
  stopListening: () => Promise<void>;
  /** Transcribes what is still missing, after `stopListening`. Can be called again if it fails. */
  finish: () => Promise<void>;
};

export type CaptureOptions = {
  /** The text already in the input. */
  previousText: string;
  /** Aborted at the end of each dictation. */
  signal: AbortSignal;
  /** Receives the whole dictation so far, without `previousText`. */
  onText: (text: string) => void;
  /** Called when the recording ends by itself. `notify`: whether to tell the user. */
  onEnd: (notify: boolean) => void;
};

/**
 * For this long after live transcription has failed, dictations are recorded as files, so that the user can try again
 * at once.
 */
const LIVE_PAUSE_MS = 5 * 60_000;
let livePausedUntil = 0;

/**
 * Two minutes of sound without any text, at ten chunks a second. The connection can hang without closing. The limit is
 * long, as the sound may be the noise of a café in which the user pauses.
 */
const MAX_UNANSWERED_CHUNKS = 1200;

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

async function transcribeWav(base64: string, signal: AbortSignal) {
  const file = { name: 'dictation.wav', mimeType: 'audio/wav' };
  const { uri } = await writeCacheFile(file, { base64 });
  return transcribeVoiceAudio({ uri, mimeType: file.mimeType }, signal).finally(() =>
    deleteFile(uri).catch(() => {}),
  );
}

async function startLiveCapture({ previousText, signal, onText, onEnd }: CaptureOptions): Promise<Capture> {
  const untranscribed = createUntranscribedSpeech();
  let finalText = '';
  let unansweredChunks = 0;

  function fail({ type, message, notify }: { type: string; message: string; notify: boolean }) {
    if (signal.aborted) return;
    console.warn('[VoiceRecorder] Dictation ended:', type, message);
    if (notify) pauseLive();
    // At the time limit, the user may be about to go on speaking.
    onEnd(notify || type === 'session_time_limit_exceeded' || untranscribed.hasSpeech());
  }

  async function transcribeRest() {
    let transcript = '';
    for (const wav of untranscribed.toWavs())
      transcript = mergeDictationText(transcript, await transcribeWav(wav, signal));
    untranscribed.clear();
    if (transcript) onText(mergeDictationText(finalText, transcript));
  }

  const endpoint = await getDictationToken().catch((error) => {
    // Record a file next time only if the server has failed. If the device is offline or the request was refused,
    // uploading a file would fail too.
    if (error instanceof ApiError && error.httpStatus >= 500) pauseLive();
    throw error;
  });
  if (signal.aborted) throw requestCancelled();
  const session = await openScribeSession(endpoint, previousText, {
    onTranscript(text, isFinal) {
      unansweredChunks = 0;
      if (isFinal) {
        finalText = text;
        untranscribed.clear();
      }
      onText(text);
    },
    // Chinese and Japanese have no spaces, so the shown text may not change before it is final.
    onGuess() {
      unansweredChunks = 0;
    },
    onError: fail,
    onClose: () => onEnd(true),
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
        if (untranscribed.add(chunk) && ++unansweredChunks === MAX_UNANSWERED_CHUNKS)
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
      if (untranscribed.hasSpeech() && !signal.aborted) await transcribeRest();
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
