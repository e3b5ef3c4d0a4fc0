import { waitForSetup } from '@/auth/stores/setup';
import { getIosChatRuntimeCopy } from '@/i18n/chatRuntime.copy';
import { currentCopy } from '@/i18n/copy';
import { getSafeErrorCopy } from '@/i18n/safeError.copy';
import { getNewMeetingCopy } from '@/meetings/create/newMeeting.copy';
import { showAlert } from '@/services/alerts';
import { createStore } from '@/services/createStore';
import { isComposing } from '@/services/device/input/composing';
import { recorder } from '@/services/device/media/recorder';
import { haptics } from '@/services/device/system/haptics';
import { mayUseMicrophone } from '@/services/ensureMicrophone';
import { lazyModule } from '@/services/lazyModule';
import { onUserChange, signedInUserId } from '@/services/session/userChange';
import { debounce, pollUntil } from '@/services/timing';
import { reportUnsentWork } from '@/services/unsentWork';
import type { Capture } from './captures';
import { countWords, createDictationMerge } from './dictationText';

// Dictation into an input: `captures` turns speech into text, and this file writes it, while the user may be typing.

/** idle → starting → recording → transcribing → idle */
export type DictationStatus = 'idle' | 'starting' | 'recording' | 'transcribing';

type Input = { read: () => string; write: (text: string) => void };

type Recording = {
  lifetime: AbortController;
  capture?: Capture;
  writer: ReturnType<typeof createWriter>;
  /** Set once the dictation is stopped. Resolves with whether its last words have arrived. */
  lastWordsArrived?: Promise<boolean>;
};

const TYPING_PAUSE_MS = 700;

/** Writes the dictated text into the input, but not while the user is typing, as the letters would mix. */
function createWriter(input: Input) {
  const merge = createDictationMerge(input.read());
  let dictated = '';
  /** The dictated text that the input already contains. */
  let shown = '';
  let lastWritten = input.read();
  let isWaiting = false;
  /**
   * Once the dictation is stopped: the input's text up to the last spoken word. What the user types later stays behind
   * it.
   */
  let textAtStop: string | undefined;

  function write() {
    tryAgainSoon.cancel();
    isWaiting = false;
    shown = dictated;
    const text = input.read();
    const typedOn =
      textAtStop !== undefined && text.startsWith(textAtStop) ? text.slice(textAtStop.length) : '';
    const before = merge.merge(text.slice(0, text.length - typedOn.length), dictated);
    if (textAtStop !== undefined) textAtStop = before;
    // Text that was typed after the stop may begin without a space.
    lastWritten = before + (/^[\p{L}\p{N}]/u.test(typedOn) ? ' ' : '') + typedOn;
    // Without new words, the user's last space stays: they may only pause before the next word.
    if (lastWritten === text.trimEnd()) lastWritten = text;
    else input.write(lastWritten);
  }

  const hasTyped = () => input.read() !== lastWritten;

  function writeInPause() {
    isWaiting = hasTyped() || isComposing();
    if (!isWaiting) return write();
    lastWritten = input.read();
    tryAgainSoon();
  }
  const tryAgainSoon = debounce(writeInPause, TYPING_PAUSE_MS);

  return {
    /**
     * `text` is the whole dictation so far. After the stop, the final text may arrive in pieces: one that is shorter
     * than the shown text waits for the rest.
     */
    receive(text: string, isEnding: boolean) {
      dictated = text;
      if (!isWaiting && !(isEnding && countWords(text) < countWords(shown))) writeInPause();
    },
    /** Writes the text at once, as the user usually isn't typing when a dictation ends. */
    flush() {
      if (dictated) write();
      else lastWritten = input.read();
      textAtStop ??= lastWritten;
    },
    hasTyped,
    wasRemoved: () => shown !== '' && input.read().trim() === '',
    async whenWritten() {
      if (!isWaiting && dictated !== shown) writeInPause();
      await pollUntil(async () => !isWaiting, { isDone: Boolean, intervalMs: 100 });
    },
    drop() {
      tryAgainSoon.cancel();
      isWaiting = false;
    },
  };
}

const captures = lazyModule(() => import('./captures'));

/** Stops the one dictation that uses the microphone. */
let activeVoiceRecorder: (() => Promise<unknown>) | null = null;

async function leaveRecordingModeIfFree() {
  if (!activeVoiceRecorder) await recorder.leaveRecordingMode('dictation').catch(() => {});
}

/** Call this before something else uses the microphone or listens to the user. */
export const stopDictation = () => activeVoiceRecorder?.();

type RunningDictation = { end: () => Promise<boolean>; cancel: () => Promise<void> };

/** The dictations whose last words aren't in their inputs yet. */
const runningDictations = new Set<RunningDictation>();
onUserChange(() => runningDictations.forEach(({ cancel }) => void cancel()));

function setRunning(runningDictation: RunningDictation, isRunning: boolean) {
  runningDictations[isRunning ? 'add' : 'delete'](runningDictation);
  const work = { kind: 'dictation' as const, owner: signedInUserId(), state: 'inMemory' as const };
  reportUnsentWork('dictation', runningDictations.size > 0 ? [work] : []);
}

/**
 * Ends all dictations. Resolves with false if a part couldn't be transcribed: the caller shouldn't go on, as the user
 * is being asked. Undefined if nobody is dictating.
 */
export const finishDictations = (): Promise<boolean> | undefined =>
  runningDictations.size > 0
    ? Promise.all([...runningDictations].map(({ end }) => end())).then((all) => all.every(Boolean))
    : undefined;

/** Controls the dictation of one microphone button. */
export function createDictation(input: Input) {
  const status = createStore<DictationStatus>('idle');
  let current: Recording | null = null;

  async function releaseMicrophone(capture?: Capture) {
    if (activeVoiceRecorder === stop) activeVoiceRecorder = null;
    await capture?.stopListening();
    await leaveRecordingModeIfFree();
  }

  /** Text that isn't in the input yet is lost. */
  async function cancel() {
    const recording = current;
    if (!recording) return;
    const hasMicrophone = status.snapshot() === 'starting' || status.snapshot() === 'recording';
    current = null;
    setRunning(thisDictation, false);
    recording.lifetime.abort();
    recording.writer.drop();
    status.set('idle');
    if (hasMicrophone) await releaseMicrophone(recording.capture);
  }

  function failToStart(recording: Recording, error: unknown) {
    if (current !== recording) return;
    console.error('[VoiceRecorder] Failed to start recording:', error);
    void cancel();
    showFailure();
  }

  /** Resolves when the last words are in the input or have failed. */
  async function stop() {
    const recording = current;
    if (status.snapshot() === 'starting') await cancel();
    if (!recording || status.snapshot() === 'idle') return true;
    recording.writer.flush();
    recording.lastWordsArrived ??= finish(recording);
    return recording.lastWordsArrived;
  }

  async function finish(recording: Recording) {
    status.set('transcribing');
    await releaseMicrophone(recording.capture);
    return addLastWords(recording);
  }

  /** If this fails, the recording is kept until the user gives it up. */
  async function addLastWords(recording: Recording): Promise<boolean> {
    if (current !== recording) return true;
    const giveUp = () => void (current === recording && cancel());
    try {
      await recording.capture?.finish();
      await recording.writer.whenWritten();
      giveUp();
      return true;
    } catch (error) {
      if (current !== recording) return true;
      console.error('[VoiceRecorder] Failed to transcribe recording:', error);
      const { title, description, retry } = currentCopy(getSafeErrorCopy);
      const tryAgain = () => {
        recording.lastWordsArrived = addLastWords(recording);
      };
      const buttons = [
        { text: currentCopy(getNewMeetingCopy).record.cancel, style: 'cancel' as const, onPress: giveUp },
        { text: retry, onPress: tryAgain },
      ];
      // While the user is typing, a key press mustn't answer the alert: that could discard the recording.
      showAlert(title, description, buttons, {
        // A press outside would discard the recording, too.
        cancelable: false,
        onDismiss: giveUp,
        isUnexpected: recording.writer.hasTyped(),
      });
      return false;
    }
  }

  const thisDictation: RunningDictation = {
    cancel,
    /** Also ends a dictation that is still asking for the microphone. */
    async end() {
      if (status.snapshot() === 'idle') await cancel();
      return stop();
    },
  };

  async function beginCapture(recording: Recording) {
    const stopOther = activeVoiceRecorder;
    activeVoiceRecorder = stop;
    const [{ startCapture }] = await Promise.all([captures.load(), stopOther?.()]);
    if (current === recording) await recorder.enterRecordingMode('dictation');
    if (current !== recording) return undefined;

    return startCapture({
      previousText: input.read().trim(),
      signal: recording.lifetime.signal,
      onText(dictated) {
        if (current !== recording) return;
        const isEnding = status.snapshot() === 'transcribing';
        // The user has emptied the input after the stop.
        if (isEnding && recording.writer.wasRemoved()) void cancel();
        else recording.writer.receive(dictated, isEnding);
      },
      onEnd(notify) {
        if (current !== recording || status.snapshot() === 'transcribing') return;
        void stop();
        if (notify) showEnded();
      },
    });
  }

  async function start() {
    if (current) return;
    const recording: Recording = { lifetime: new AbortController(), writer: createWriter(input) };
    current = recording;
    setRunning(thisDictation, true);
    // The user's voice isn't sent to the AI before they have agreed.
    if (!(await waitForSetup())) return cancel();
    // The status is still "idle": Android's permission dialog sends the app to the background, which would stop a
    // "starting" dictation.
    const isAllowed = await mayUseMicrophone();
    if (current !== recording) return;
    if (!isAllowed) return cancel();

    status.set('starting');
    recording.capture = await beginCapture(recording).catch((error) => void failToStart(recording, error));
    if (current === recording) {
      status.set('recording');
      haptics.mediumImpact();
    } else {
      // The dictation was cancelled while starting. A later one may already use the audio mode.
      await recording.capture?.stopListening();
      await leaveRecordingModeIfFree();
    }
  }

  return { status, start, stop, ...thisDictation };
}

/** Shown before the last words are transcribed, as the user may still be speaking. */
function showEnded() {
  const { text } = currentCopy(getIosChatRuntimeCopy);
  showAlert(text('voice.endedTitle'), text('voice.endedBody'));
}

function showFailure() {
  const { title, description } = currentCopy(getSafeErrorCopy);
  showAlert(title, description);
}
