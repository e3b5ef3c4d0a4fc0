import { currentCopy } from '@/i18n/copy';
import { getUiMessages } from '@/i18n/uiMessages.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { MAX_SPEECH_RECORDING_SECONDS } from '@/services/device/media/speech';
import { type LiveActivityContent, liveActivity } from '@/services/liveActivity/liveActivity';
import {
  isLive,
  isPaused,
  meetingIdOf,
  type RecordingSession,
  recordingErrorKey,
  startWithoutPauses,
} from '../data/recordingSession';
import { getMeetingCreationCopy } from '../meetingCreation.copy';
import { recordingTexts } from '../recordingTexts.copy';

const KIND = 'recording';
const MAX_DURATION_MS = MAX_SPEECH_RECORDING_SECONDS * 1000;
/** The lock screen is updated once more this long before the recording reaches its maximum duration. */
const END_NOTICE_MS = 600_000;
/** Smaller changes of the level, in percent, aren't shown. */
const LEVEL_STEP = 4;
const LEVEL_EVERY_MS = 250;

const copy = () => currentCopy(getMeetingCreationCopy);

/** The title of a recording on the lock screen and in Android's notification. */
export const recordingLabel = (session: RecordingSession) =>
  copy().text(
    isLive(session) && session.microphone.soundLostAt !== null
      ? 'record.noAudioAlertTitle'
      : 'full.recording',
  );

/** Converts -55 dB to 0 and -10 dB to 100. */
const toPercent = (db: number) => Math.min(Math.max(Math.round(((db + 55) / 45) * 100), 0), 100);

const failure = (errorText?: string): LiveActivityContent => ({
  status: 'failed',
  title: copy().text('record.error'),
  subtitle: copy().text('full.saved'),
  errorText,
});

/** Returns null to leave the lock screen as it is. */
function contentWhileNotRecording(session: RecordingSession): LiveActivityContent | null {
  const subtitle = session.title || undefined;
  switch (session.status) {
    case 'stopping':
      return { status: 'active', title: currentCopy(getUiMessages)['actions.saving'], subtitle };
    case 'uploading':
      return { status: 'active', title: copy().text('full.uploading'), subtitle };
    case 'processing':
      return { status: 'active', title: copy().text('full.transcribing'), subtitle };
    case 'error':
    case 'upload_failed': {
      const key = recordingErrorKey(session);
      return failure(key ? copy().text(key) : undefined);
    }
    default:
      return null;
  }
}

export type LockScreen = ReturnType<typeof createLockScreen>;

/** Shows a recording on the lock screen, from its start until the session is idle again. */
export function createLockScreen(session: () => RecordingSession) {
  /** Null until the recording is on the lock screen. */
  let shown: { stateKey: string; percent: number; reportedAt: number } | null = null;
  let endNotice: ReturnType<typeof setTimeout> | undefined;

  function contentWhileRecording(percent: number): LiveActivityContent {
    const subtitle = session().title || undefined;
    return isPaused(session())
      ? { status: 'paused', title: currentIosUiText(recordingTexts, 'Paused'), subtitle, level: 0 }
      : { status: 'active', title: recordingLabel(session()), subtitle, level: Math.round(percent / 25) };
  }

  const reportRecording = () => liveActivity.report(KIND, contentWhileRecording(shown?.percent ?? 0));

  function end(report: () => void) {
    clearTimeout(endNotice);
    if (shown) report();
    shown = null;
  }

  return {
    /** Call this after a change of the session or the language. */
    update() {
      if (!liveActivity.isSupported()) return;
      const current = session();
      const { status } = current;
      const [meetingId, paused] = [meetingIdOf(current), isPaused(current)];
      const startedAt = isLive(current) ? current.startedAt : null;
      if (status === 'idle') return end(() => liveActivity.finish(KIND));
      const errorKey = recordingErrorKey(current);
      // A change of any of these is reported at once.
      const stateKey = [status, meetingId, paused, startedAt, errorKey, recordingLabel(current)].join();
      const isBeforeRecording = !shown && status !== 'recording';
      if (stateKey === shown?.stateKey || isBeforeRecording) return;

      const hasBegun = shown !== null;
      shown = { stateKey, percent: paused ? 0 : (shown?.percent ?? 0), reportedAt: 0 };
      clearTimeout(endNotice);
      if (status !== 'recording') {
        const content = contentWhileNotRecording(current);
        return content ? liveActivity.report(KIND, content) : undefined;
      }

      const beginning = { ...contentWhileRecording(0), startedAtMs: startedAt ?? Date.now() };
      if (hasBegun) reportRecording();
      else liveActivity.begin(KIND, { meetingId: meetingId ?? undefined }, beginning);
      if (!paused)
        endNotice = setTimeout(
          reportRecording,
          startWithoutPauses(current) + MAX_DURATION_MS - END_NOTICE_MS - Date.now(),
        );
    },

    /** The system limits the number of updates, so small or quick changes are skipped. */
    showLevel(db: number) {
      if (!shown || session().status !== 'recording' || isPaused(session())) return;
      const percent = toPercent(db);
      if (Math.abs(percent - shown.percent) < LEVEL_STEP || Date.now() - shown.reportedAt < LEVEL_EVERY_MS)
        return;
      shown = { ...shown, percent, reportedAt: Date.now() };
      reportRecording();
    },

    complete: () =>
      end(() =>
        liveActivity.complete(KIND, {
          status: 'success',
          title: copy().text('full.saved'),
          subtitle: currentIosUiText(recordingTexts, 'Summary ready · tap to open'),
          glyph: 'checkmark.circle.fill',
        }),
      ),

    fail: () =>
      end(() => {
        liveActivity.report(KIND, failure(copy().text('record.error')));
        liveActivity.finish(KIND, { dismissal: 'default' });
      }),
  };
}
