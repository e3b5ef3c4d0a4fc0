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

/** From a tap to its end, when it is aborted. Whatever it still brings after that is dropped. */
type Take = {
  lifetime: AbortController;
  capture?: Capture;
  writer: ReturnType<typeof createWriter>;
  /** Since its stop: whether the last words have come. */
  lastWords?: Promise<boolean>;
};

const TYPING_PAUSE_MS = 700;

/** Writes into the input while nobody types there: the words of both would mix, letter by letter. */
function createWriter(input: Input) {
  const merge = createDictationMerge(input.read());
  let dictated = '';
  /** What of it stands in the input. */
  let shown = '';
  let known = input.read();
  let isWaiting = false;
  /** Since the stop: what stands before whatever is typed on behind the spoken words. */
  let spoken: string | undefined;

  function write() {
    lookAgain.cancel();
    isWaiting = false;
    shown = dictated;
    const text = input.read();
    const typedOn = spoken !== undefined && text.startsWith(spoken) ? text.slice(spoken.length) : '';
    const before = merge.into(text.slice(0, text.length - typedOn.length), dictated);
    if (spoken !== undefined) spoken = before;
    // Behind an empty field or a blank nobody types another one.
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
    /** Gets all that has been dictated so far. At its end, which may come in pieces, a shorter text waits for the rest. */
    take(text: string, isEnding: boolean) {
      dictated = text;
      if (!isWaiting && !(isEnding && countWords(text) < countWords(shown))) writeInPause();
    },
    /** The user has turned from the input to something else. */
    flush() {
      if (dictated) write();
      else known = input.read();
      spoken ??= known;
    },
    hasTyped,
    wasCorrected: () => merge.wasCorrected(input.read()),
    /** Ends when all that was taken stands in the input. */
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

/** How to stop the one dictation of the app that has the microphone. */
let activeVoiceRecorder: (() => Promise<unknown>) | null = null;

async function leaveRecordingModeIfFree() {
  if (!activeVoiceRecorder) await recorder.leaveRecordingMode('dictation').catch(() => {});
}

/** For what needs the microphone, or the user's voice, for itself. */
export const stopDictation = () => activeVoiceRecorder?.();

type Speaker = { end: () => Promise<boolean>; cancel: () => Promise<void> };

/** Until their last words are in their inputs. */
const speakers = new Set<Speaker>();
onUserChange(() => speakers.forEach(({ cancel }) => void cancel()));

function noteSpeaker(speaker: Speaker, isThere: boolean) {
  speakers[isThere ? 'add' : 'delete'](speaker);
  const work = { kind: 'dictation' as const, owner: signedInUserId(), state: 'unkept' as const };
  tellUnsent('dictation', speakers.size > 0 ? [work] : []);
}

/**
 * For whoever acts on a text that may be spoken into just now: ends that, and tells whether all of it stands there.
 * If not, the user is being asked about the rest, and nothing should happen without it. Undefined when nobody speaks.
 */
export const lastWords = (): Promise<boolean> | undefined =>
  speakers.size > 0
    ? Promise.all([...speakers].map(({ end }) => end())).then((all) => all.every(Boolean))
    : undefined;

/** What one microphone button does. */
export function createDictation(input: Input) {
  const status = createStore<DictationStatus>('idle');
  let take: Take | null = null;

  async function releaseMicrophone(capture?: Capture) {
    if (activeVoiceRecorder === stop) activeVoiceRecorder = null;
    await capture?.stopListening();
    await leaveRecordingModeIfFree();
  }

  /** Ends at once: what is written stays, and what isn't is lost. */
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

  /** Ends once the last words are in the input, or have failed to come. */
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

  /** After a failure what was said is kept, until the user has given it up. */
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
      // Whoever has gone on typing doesn't give up what was said with a key.
      showAlert(title, description, buttons, { onDismiss: giveUp, isUnasked: own.writer.hasTyped() });
      return false;
    }
  }

  const speaker: Speaker = {
    cancel,
    /** Also while the user is still being asked for the microphone. */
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
        // Whoever corrects the text after their stop wants nothing more added.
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
    // Nobody's voice goes to the AI before they have agreed to that.
    if (!(await isSetUp())) return cancel();
    // Still idle: Android's question sends the app to the background, which would stop a start.
    const isAllowed = await mayListen();
    if (take !== own) return;
    if (!isAllowed) return cancel();

    status.set('starting');
    own.capture = await beginCapture(own).catch((error) => void failToStart(own, error));
    if (take === own) {
      status.set('recording');
      haptics.mediumImpact();
    } else {
      // Cancelled on the way. The audio mode may be a later take's by now.
      await own.capture?.stopListening();
      await leaveRecordingModeIfFree();
    }
  }

  return { status, start, stop, ...speaker };
}

/** At once, since the user may still be speaking. */
function tellOfEnd() {
  const { text } = currentCopy(getIosChatRuntimeCopy);
  showAlert(text('voice.endedTitle'), text('voice.endedBody'));
}

function showFailure() {
  const { title, description } = currentCopy(getSafeErrorCopy);
  showAlert(title, description);
}
