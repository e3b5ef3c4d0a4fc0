import { singleFlight } from '@/services/singleFlight';
import {
  DICTATION_PROTOCOLS,
  type DictationMessage,
  type DictationProvider,
  parseDictationMessage,
} from './dictationProtocol';
import { countWords, dictationFieldText, EMPTY_DICTATION_TEXT, nextDictationText } from './dictationText';

export type DictationEndpoint = { provider: DictationProvider; url: string };

/** `notify`: whether the user should be told. */
export type DictationError = { type: string; message: string; notify: boolean };

export type DictationCallbacks = {
  /** `text` is the whole dictation as shown. If `isFinal`, it contains no guess. */
  onTranscript: (text: string, isFinal: boolean) => void;
  /** Called at each guess, even if the shown text stays the same. */
  onGuess?: () => void;
  onError: (error: DictationError) => void;
  /** Called when the dictation ends by itself without an `onError`, for example because the connection was lost. */
  onClose: () => void;
};

export type DictationSession = {
  sendAudio: (base64: string) => void;
  /** Waits briefly for the last words. Never throws. */
  finalize: () => Promise<void>;
  abort: () => void;
};

/** The time limit for the socket to open, and again for the provider to start. */
const DICTATION_CONNECT_TIMEOUT_MS = 8000;
/** How long to wait for the final text: longer if it has to replace a guess. */
const FINALIZE_WITH_GUESS_MS = 1500;
const FINALIZE_IDLE_MS = 600;
/** How long to wait after a final text that seems complete, as another one may follow. */
const FINAL_SETTLE_MS = 300;

const SILENT_DICTATION_ERRORS = [
  'insufficient_audio_activity',
  'commit_throttled',
  'session_time_limit_exceeded',
];

function closeQuietly(socket: WebSocket) {
  socket.onopen = null;
  socket.onmessage = null;
  socket.onclose = null;
  socket.onerror = () => {};
  try {
    socket.close();
  } catch {
    // Nothing uses the socket any more.
  }
}

/**
 * Opens a connection that turns speech into text, not only with ElevenLabs' model "Scribe". Resolves when the socket is
 * open, and queues audio until the provider has started.
 */
export function openScribeSession(
  { provider, url }: DictationEndpoint,
  previousText: string,
  callbacks: DictationCallbacks,
): Promise<DictationSession> {
  return new Promise((resolve, reject) => {
    const socket = new WebSocket(url);
    socket.binaryType = 'arraybuffer';

    function giveUp(error: unknown) {
      clearTimeout(timer);
      closeQuietly(socket);
      reject(error);
    }
    const failWith = (message: string) => () => giveUp(new Error(message));
    const timer = setTimeout(failWith('Dictation connection timed out'), DICTATION_CONNECT_TIMEOUT_MS);

    socket.onerror = failWith('Dictation connection failed');
    socket.onclose = failWith('Dictation connection closed before it opened');
    // `runSession` replaces these handlers before the event ends, so it misses no message.
    socket.onopen = () => {
      clearTimeout(timer);
      try {
        if (socket.readyState !== WebSocket.OPEN)
          throw new Error('Dictation connection closed before it started');
        for (const frame of DICTATION_PROTOCOLS[provider].opening) socket.send(JSON.stringify(frame));
        resolve(runSession(socket, provider, previousText, callbacks));
      } catch (error) {
        giveUp(error);
      }
    };
  });
}

function runSession(
  socket: WebSocket,
  provider: DictationProvider,
  previousText: string,
  { onTranscript, onGuess, onError, onClose }: DictationCallbacks,
): DictationSession {
  const protocol = DICTATION_PROTOCOLS[provider];
  const timers: Partial<Record<'start' | 'longest' | 'finalize' | 'settle', ReturnType<typeof setTimeout>>> =
    {
      start: setTimeout(reportNoStart, DICTATION_CONNECT_TIMEOUT_MS),
      longest: setTimeout(endEarly, protocol.maxSeconds * 1000),
    };
  const queued: object[] = [];
  let phase: 'live' | 'finalizing' | 'done' = 'live';
  let hasStarted = false;
  /** ElevenLabs gets the field's text once, as context. */
  let unsentPreviousText = previousText;
  let text = EMPTY_DICTATION_TEXT;
  /** The largest number of words recognized so far, even if some are wrong. */
  let wordsHeard = 0;
  let resolveFinalize = () => {};

  const isOpen = () => socket.readyState === WebSocket.OPEN;

  function sendQueued() {
    for (const frame of queued.splice(0)) socket.send(JSON.stringify(frame));
  }

  /** Returns false if the session was already ending. */
  function closeSession() {
    const wasLive = phase === 'live';
    if (phase !== 'done') closeQuietly(socket);
    phase = 'done';
    for (const timer of Object.values(timers)) clearTimeout(timer);
    resolveFinalize();
    return wasLive;
  }

  const awaitLastWords = () =>
    new Promise<void>((resolve) => {
      if (phase !== 'live') return resolve();
      phase = 'finalizing';
      resolveFinalize = resolve;
      if (!isOpen()) return void closeSession();
      timers.finalize = setTimeout(
        closeSession,
        text.lastGuess.trim() ? FINALIZE_WITH_GUESS_MS : FINALIZE_IDLE_MS,
      );
      queued.push(protocol.finish);
      try {
        sendQueued();
      } catch {
        closeSession();
      }
    });
  // The user may stop the dictation while the provider is already ending it.
  const finalize = singleFlight(awaitLastWords);

  /** The final text may arrive in pieces. If words are missing, this waits longer. */
  function waitForRest() {
    const isWhole = countWords(text.transcript) >= wordsHeard;
    if (isWhole) timers.settle = setTimeout(closeSession, FINAL_SETTLE_MS);
    else {
      clearTimeout(timers.finalize);
      timers.finalize = setTimeout(closeSession, FINALIZE_WITH_GUESS_MS);
    }
  }

  function endEarly() {
    if (phase === 'live') void finalize().then(onClose);
  }

  function reportNoStart() {
    closeSession();
    onError({ type: 'setup_timeout', message: 'Dictation did not start', notify: true });
  }

  function handleMessage(message: DictationMessage) {
    switch (message.kind) {
      case 'started':
        hasStarted = true;
        clearTimeout(timers.start);
        return sendQueued();
      case 'ending':
        return endEarly();
      case 'partial':
      case 'committed': {
        const isFinal = message.kind === 'committed';
        const interimBefore = text.interim;
        text = nextDictationText(text, message);
        clearTimeout(timers.settle);
        wordsHeard = Math.max(wordsHeard, countWords(`${text.transcript} ${text.lastGuess}`));
        if (text.lastGuess.trim()) onGuess?.();
        if (isFinal && phase === 'finalizing') waitForRest();
        if (isFinal || text.interim !== interimBefore) onTranscript(dictationFieldText(text), isFinal);
        return;
      }
      case 'error': {
        const { type } = message;
        const notify = !SILENT_DICTATION_ERRORS.includes(type);
        if (closeSession()) onError({ type, message: message.message, notify });
      }
    }
  }

  socket.onmessage = ({ data }) => handleMessage(parseDictationMessage(provider, data));
  // A close event follows, which handles the error.
  socket.onerror = () => {};
  socket.onclose = ({ code, reason }) => {
    if (!closeSession()) return;
    if (hasStarted) return onClose();
    console.warn('[dictation] closed before setup', code, reason);
    const message = reason || 'Dictation closed before it started';
    onError({ type: `close_${code ?? 'unknown'}`, message, notify: true });
  };

  return {
    sendAudio(base64) {
      if (phase !== 'live' || !isOpen() || !base64) return;
      queued.push(protocol.audio(base64, unsentPreviousText));
      unsentPreviousText = '';
      if (hasStarted) sendQueued();
    },
    finalize,
    abort: () => void closeSession(),
  };
}
