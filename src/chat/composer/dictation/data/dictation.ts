import { isSetUp } from '@/auth/stores/setup';
import { getIosChatRuntimeCopy } from '@/i18n/chatRuntime.copy';
import { currentCopy } from '@/i18n/copy';
import { getSafeErrorCopy } from '@/i18n/safeError.copy';
import { getNewMeetingCopy } from '@/meetings/create/newMeeting.copy';
import { showAlert } from '@/services/alerts';
import { createStore } from '@/services/createStore';
import { isComposing } from '@/services/device/input/composing';
import { recorder } from '@/services/device/media/recorder';
import { haptics } from '@/services/device/system/haptics';
import { mayListen } from '@/services/findMicrophone';
import { lazyModule } from '@/services/lazyModule';
import { onUserChange, signedInUserId } from '@/services/session/userChange';
import { debounce, pollUntil } from '@/services/timing';
import { tellUnsent } from '@/services/unsentWork';
import type { Capture } from './captures';
import { countWords, createDictationMerge } from './dictationText';

export type DictationStatus = 'idle' | 'starting' | 'recording' | 'transcribing';

type Input = { read: () => string; write: (text: string) => void };

/** One dictation, from the tap that starts it until it is aborted. Text that arrives later is ignored. */
type Take = {
  lifetime: AbortController;
  capture?: Capture;
  writer: ReturnType<typeof createWriter>;
  /** Set once the dictation is stopped. Resolves with whether its last words have arrived. */
  lastWords?: Promise<boolean>;
};

const TYPING_PAUSE_MS = 700;

/**
 * Writes the dictated text into the input, but only while the user isn't typing there. Otherwise the letters of both
 * would mix.
 */
function createWriter(input: Input) {
  const merge = createDictationMerge(input.read());
  let dictated = '';
  /** The dictated text that the input already contains. */
  let shown = '';
  let known = input.read();
  let isWaiting = false;
  /**
   * Set once the dictation is stopped: the input's text up to the end of the spoken words. What the user types after
   * that stays behind them.
   */
  let spoken: string | undefined;

  function write() {
    lookAgain.cancel();
    isWaiting = false;
    shown = dictated;
    const text = input.read();
    const typedOn = spoken !== undefined && text.startsWith(spoken) ? text.slice(spoken.length) : '';
    const before = merge.into(text.slice(0, text.length - typedOn.length), dictated);
    if (spoken !== undefined) spoken = before;
    // The user has typed on in an empty field or after a space. Now that words are inserted before their text, it needs
    // a space.
    known = before + (/^[\p{L}\p{N}]/u.test(typedOn) ? ' ' : '') + typedOn;
    input.write(known);
  }

  const hasTyped = () => input.read() !== known;

  function writeInPause() {
    isWaiting = hasTyped() || isComposing();
    if (!isWaiting) return write();
    known = input.read();
    lookAgain();
  }
  const lookAgain = debounce(writeInPause, TYPING_PAUSE_MS);

  return {
    /**
     * Takes everything that has been dictated so far. After the stop, the final text may arrive in pieces, so one that
     * is shorter than the text in the input waits for the rest.
     */
    take(text: string, isEnding: boolean) {
      dictated = text;
      if (!isWaiting && !(isEnding && countWords(text) < countWords(shown))) writeInPause();
    },
    /** Writes the text at once. Call this on a stop, when the user is no longer typing in the input. */
    flush() {
      if (dictated) write();
      else known = input.read();
      spoken ??= known;
    },
    hasTyped,
    wasCorrected: () => merge.wasCorrected(input.read()),
    /** Resolves when all of the dictated text is in the input. */
    async whenWritten() {
      if (!isWaiting && dictated !== shown) writeInPause();
      await pollUntil(async () => !isWaiting, { isDone: Boolean, intervalMs: 100 });
    },
    drop() {
      lookAgain.cancel();
      isWaiting = false;
    },
  };
}

const captures = lazyModule(() => import('./captures'));

/** Stops the dictation that uses the microphone. The app has only one at a time. */
let activeVoiceRecorder: (() => Promise<unknown>) | null = null;

async function leaveRecordingModeIfFree() {
  if (!activeVoiceRecorder) await recorder.leaveRecordingMode('dictation').catch(() => {});
}

/** Call this before something else uses the microphone or listens to the user. */
export const stopDictation = () => activeVoiceRecorder?.();

type Speaker = { end: () => Promise<boolean>; cancel: () => Promise<void> };

/** The dictations whose last words aren't in their inputs yet. */
const speakers = new Set<Speaker>();
onUserChange(() => speakers.forEach(({ cancel }) => void cancel()));

function noteSpeaker(speaker: Speaker, isThere: boolean) {
  speakers[isThere ? 'add' : 'delete'](speaker);
  const work = { kind: 'dictation' as const, owner: signedInUserId(), state: 'unkept' as const };
  tellUnsent('dictation', speakers.size > 0 ? [work] : []);
}

/**
 * Ends all dictations, for a caller that is about to use their text. Resolves with true once all of it is in the
 * inputs, or with false if the rest couldn't be transcribed. The user is then being asked about that, and the caller
 * shouldn't go on. Undefined if nobody is dictating.
 */
export const lastWords = (): Promise<boolean> | undefined =>
  speakers.size > 0
    ? Promise.all([...speakers].map(({ end }) => end())).then((all) => all.every(Boolean))
    : undefined;

/** Controls the dictation of one microphone button. */
export function createDictation(input: Input) {
  const status = createStore<DictationStatus>('idle');
  let take: Take | null = null;

  async function releaseMicrophone(capture?: Capture) {
    if (activeVoiceRecorder === stop) activeVoiceRecorder = null;
    await capture?.stopListening();
    await leaveRecordingModeIfFree();
  }

  /** Ends the dictation at once. Text that isn't in the input yet is lost. */
  async function cancel() {
    const own = take;
    if (!own) return;
    const hasMicrophone = status.snapshot() === 'starting' || status.snapshot() === 'recording';
    take = null;
    noteSpeaker(speaker, false);
    own.lifetime.abort();
    own.writer.drop();
    status.set('idle');
    if (hasMicrophone) await releaseMicrophone(own.capture);
  }

  function failToStart(own: Take, error: unknown) {
    if (take !== own) return;
    console.error('[VoiceRecorder] Failed to start recording:', error);
    void cancel();
    showFailure();
  }

  /** Stops listening. Resolves when the last words are in the input, or couldn't be transcribed. */
  async function stop() {
    const own = take;
    if (status.snapshot() === 'starting') await cancel();
    if (!own || status.snapshot() === 'idle') return true;
    own.writer.flush();
    own.lastWords ??= finish(own);
    return own.lastWords;
  }

  async function finish(own: Take) {
    status.set('transcribing');
    await releaseMicrophone(own.capture);
    return bringLastWords(own);
  }

  /** Adds the last words to the input. If that fails, the recording is kept until the user gives it up. */
  async function bringLastWords(own: Take): Promise<boolean> {
    if (take !== own) return true;
    const giveUp = () => void (take === own && cancel());
    try {
      await own.capture?.finish();
      await own.writer.whenWritten();
      giveUp();
      return true;
    } catch (error) {
      if (take !== own) return true;
      console.error('[VoiceRecorder] Failed to transcribe recording:', error);
      const { title, description, retry } = currentCopy(getSafeErrorCopy);
      const tryAgain = () => {
        own.lastWords = bringLastWords(own);
      };
      const buttons = [
        { text: currentCopy(getNewMeetingCopy).record.cancel, style: 'cancel' as const, onPress: giveUp },
        { text: retry, onPress: tryAgain },
      ];
      // If the user has gone on typing, a key press mustn't answer the alert, as that could discard the recording.
      showAlert(title, description, buttons, { onDismiss: giveUp, isUnasked: own.writer.hasTyped() });
      return false;
    }
  }

  const speaker: Speaker = {
    cancel,
    /** Also ends a dictation that is still asking for access to the microphone. */
    async end() {
      if (status.snapshot() === 'idle') await cancel();
      return stop();
    },
  };

  async function beginCapture(own: Take) {
    const stopOther = activeVoiceRecorder;
    activeVoiceRecorder = stop;
    const [{ startCapture }] = await Promise.all([captures.load(), stopOther?.()]);
    if (take === own) await recorder.enterRecordingMode('dictation');
    if (take !== own) return undefined;

    return startCapture({
      previousText: input.read().trim(),
      signal: own.lifetime.signal,
      onText(dictated) {
        if (take !== own) return;
        const isEnding = status.snapshot() === 'transcribing';
        // If the user corrects the text after stopping the dictation, nothing more is added.
        if (isEnding && own.writer.wasCorrected()) void cancel();
        else own.writer.take(dictated, isEnding);
      },
      onEnd(notify) {
        if (take !== own || status.snapshot() === 'transcribing') return;
        void stop();
        if (notify) tellOfEnd();
      },
    });
  }

  async function start() {
    if (take) return;
    const own: Take = { lifetime: new AbortController(), writer: createWriter(input) };
    take = own;
    noteSpeaker(speaker, true);
    // The user's voice isn't sent to the AI before they have agreed to that.
    if (!(await isSetUp())) return cancel();
    // The status is still "idle" here: Android's permission dialog sends the app to the background, which would stop a
    // dictation that is starting.
    const isAllowed = await mayListen();
    if (take !== own) return;
    if (!isAllowed) return cancel();

    status.set('starting');
    own.capture = await beginCapture(own).catch((error) => void failToStart(own, error));
    if (take === own) {
      status.set('recording');
      haptics.mediumImpact();
    } else {
      // The dictation was cancelled while it was starting. The audio mode may already be used by a later one.
      await own.capture?.stopListening();
      await leaveRecordingModeIfFree();
    }
  }

  return { status, start, stop, ...speaker };
}

/** Called immediately, as the user may still be speaking. */
function tellOfEnd() {
  const { text } = currentCopy(getIosChatRuntimeCopy);
  showAlert(text('voice.endedTitle'), text('voice.endedBody'));
}

function showFailure() {
  const { title, description } = currentCopy(getSafeErrorCopy);
  showAlert(title, description);
}
