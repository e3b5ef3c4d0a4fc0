import { currentCopy } from '@/i18n/copy';
import { formatLocaleDate } from '@/i18n/format';
import { shownLocale } from '@/i18n/shownLocale';
import { MAX_SPEECH_RECORDING_SECONDS } from '@/services/device/media/speech';
import { getMeetingCreationCopy } from '../meetingCreation.copy';
import type { RecordingAttempt } from './recordingUploads';

type Shown = {
  title: string;
  /** The recording's interface should be on screen. */
  uiVisible: boolean;
};

/** Nothing is under way; after an "error", since the last start has failed. */
export type IdleSession = Shown & { status: 'idle' | 'error' };

/** A recording, from its start until its end has been told. Its audio lies in segments, apart from this. */
export type LiveSession = Shown & {
  status: 'preparing' | 'recording' | 'stopping';
  meetingId: string | null;
  /** The moment from which the clock counts. */
  startedAt: number;
  /** What the clock leaves out: earlier pauses, and the time that the device has slept. */
  pausedAccumMs: number;
  /** Since a pause or the stop the clock stands still. */
  pausedAt: number | null;
  /** A segment has been closed, and goes out. */
  isSending: boolean;
  microphone: {
    /** It couldn't be opened again after a pause. */
    hasFailed: boolean;
    /** Nothing has come from it for some seconds. */
    noInput: boolean;
    /** A whole segment was silent. */
    noAudioCaptured: boolean;
    /** Nothing has been recorded since then, though it should be open. */
    soundLostAt: number | null;
    /** The last sleep of the device, in which nothing was recorded. */
    slept: { from: number; to: number } | null;
  };
  /** Why closed segments wait. "Waiting" is for the line or the service: nothing is wrong with them. */
  delay: 'signedOut' | 'gone' | 'waiting' | 'failing' | null;
};

/** One picked file that the service doesn't have yet. */
export type FileSession = Shown & {
  status: 'review' | 'uploading' | 'upload_failed';
  sessionId: string;
  audioUri: string;
  fileName?: string;
  mimeType?: string;
  /** It starts by itself when it can. */
  pendingUpload: boolean;
  /** The service may have made the file's meeting already. */
  attempt: RecordingAttempt | null;
  errorMessage: RecordingErrorCode | null;
  elapsedSeconds: number;
};

/** The service has all the audio, and makes a meeting of it. */
export type ProcessingSession = Shown & { status: 'processing'; meetingId: string };

/** The app's one meeting recording, or one picked file on its way to the service. */
export type RecordingSession = IdleSession | LiveSession | FileSession | ProcessingSession;

export const MEETING_RECORDING_ERROR_CODES = {
  generic: 'generic',
  fileTooLarge: 'file_too_large',
  uploadFailed: 'upload_failed',
} as const;

export type RecordingErrorCode =
  (typeof MEETING_RECORDING_ERROR_CODES)[keyof typeof MEETING_RECORDING_ERROR_CODES];

const generatedTitles = new Set<string>();

/** "Recording - Jan 5, 2025 3:04 PM" */
export function getDefaultTitle() {
  const locale = shownLocale.snapshot();
  const format = (options: Intl.DateTimeFormatOptions) =>
    formatLocaleDate(locale === 'en' ? 'en-US' : locale, Date.now(), options);
  const date = format({ month: 'short', day: 'numeric', year: 'numeric' });
  const time = format({ hour: 'numeric', minute: '2-digit' });
  const title = `${currentCopy(getMeetingCreationCopy).text('full.recording')} - ${date} ${time}`;
  generatedTitles.add(title);
  return title;
}

/** The user's own title, or else a default one with the time of now. */
export const freshTitle = (title: string) =>
  title && !generatedTitles.has(title) ? title : getDefaultTitle();

export const createEmptySession = (): IdleSession => ({
  status: 'idle',
  title: getDefaultTitle(),
  uiVisible: false,
});

export const createLiveSession = (title: string): LiveSession => ({
  status: 'preparing',
  title,
  uiVisible: true,
  meetingId: null,
  startedAt: Date.now(),
  pausedAccumMs: 0,
  pausedAt: null,
  isSending: false,
  microphone: { hasFailed: false, noInput: false, noAudioCaptured: false, soundLostAt: null, slept: null },
  delay: null,
});

export const createSessionId = () => `${Date.now()}-${Math.random().toString(36).slice(2, 8)}`;

/** The microphone is open, or about to be opened or closed. */
export const isLive = (session: RecordingSession): session is LiveSession =>
  ['preparing', 'recording', 'stopping'].includes(session.status);

export const isFile = (session: RecordingSession): session is FileSession => 'audioUri' in session;

export const isPaused = (session: RecordingSession) =>
  session.status === 'recording' && session.pausedAt !== null;

export const isSending = ({ status }: RecordingSession) => status === 'uploading' || status === 'processing';

/** Nothing new can begin. */
export const isOccupied = (session: RecordingSession) => isLive(session) || isSending(session);

export const meetingIdOf = (session: RecordingSession) => ('meetingId' in session ? session.meetingId : null);

/** When the recording would have begun without its pauses. Time comes from the clock, since ticks get lost. */
export function effectiveStart(session: RecordingSession, now = Date.now()) {
  if (!isLive(session) || session.status === 'preparing') return now;
  return session.startedAt + session.pausedAccumMs + (now - (session.pausedAt ?? now));
}

export function elapsedSeconds(session: RecordingSession, now = Date.now()) {
  const seconds = Math.floor((now - effectiveStart(session, now)) / 1000);
  return Math.min(Math.max(seconds, 0), MAX_SPEECH_RECORDING_SECONDS);
}

/** 65 gives "01:05", 7200 gives "120:00". */
export function formatTime(seconds: number) {
  const whole = Math.max(Math.floor(seconds), 0);
  return [Math.floor(whole / 60), whole % 60].map((part) => String(part).padStart(2, '0')).join(':');
}

const FILE_ERRORS = {
  generic: 'record.error',
  file_too_large: 'record.fileTooLarge',
  upload_failed: 'alert.failedUpload',
} as const;

/** The key of the text that stands for a session's error. */
export function recordingErrorKey(session: RecordingSession) {
  if (session.status === 'error') return 'record.error';
  if (isLive(session)) {
    const isWrong =
      session.microphone.hasFailed || session.delay === 'signedOut' || session.delay === 'failing';
    return isWrong ? 'record.error' : null;
  }
  return isFile(session) && session.errorMessage ? FILE_ERRORS[session.errorMessage] : null;
}
