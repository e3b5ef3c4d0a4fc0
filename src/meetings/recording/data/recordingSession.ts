import { currentCopy } from '@/i18n/copy';
import { formatLocaleDate } from '@/i18n/format';
import { shownLocale } from '@/i18n/shownLocale';
import { MAX_SPEECH_RECORDING_SECONDS } from '@/services/device/media/speech';
import { getMeetingCreationCopy } from '../meetingCreation.copy';
import type { RecordingAttempt } from './recordingUploads';

export const RECORDING_STATUSES = [
  'idle',
  'preparing',
  'recording',
  'stopping',
  'review',
  'uploading',
  'upload_failed',
  'processing',
  'error',
] as const;

export type RecordingStatus = (typeof RECORDING_STATUSES)[number];

export const MEETING_RECORDING_ERROR_CODES = {
  generic: 'generic',
  fileTooLarge: 'file_too_large',
  uploadFailed: 'upload_failed',
} as const;

/** Keys of the texts, so that a line follows a change of language. */
export type StatusLine = 'a11y.record' | 'full.uploading' | 'full.generating' | 'full.saved' | 'record.error';

/** The app's one meeting recording, or one picked file on its way to the service. */
export type RecordingSession = {
  sessionId: string | null;
  status: RecordingStatus;
  title: string;
  /** While recording, the moment from which the clock counts. */
  startedAt: number | null;
  /** As last noted; a running recording's time comes from `elapsedSeconds()`. */
  elapsedSeconds: number;
  paused: boolean;
  /** Spent in earlier pauses. */
  pausedAccumMs: number;
  pausedAt: number | null;
  /** A whole file that waits for its upload. A recording has none: it goes out in segments. */
  audioUri: string | null;
  fileName?: string;
  mimeType?: string;
  pendingUpload: boolean;
  /** The service may have made the file's meeting already. */
  attempt: RecordingAttempt | null;
  errorMessage: string | null;
  statusMessage: StatusLine | null;
  createdMeetingId: string | null;
  /** The recording's interface should be on screen. */
  uiVisible: boolean;
  authExpired?: boolean;
};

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

export const createEmptySession = (): RecordingSession => ({
  sessionId: null,
  status: 'idle',
  title: getDefaultTitle(),
  startedAt: null,
  elapsedSeconds: 0,
  paused: false,
  pausedAccumMs: 0,
  pausedAt: null,
  audioUri: null,
  fileName: undefined,
  mimeType: undefined,
  pendingUpload: false,
  attempt: null,
  errorMessage: null,
  statusMessage: null,
  createdMeetingId: null,
  uiVisible: false,
  authExpired: false,
});

export const createSessionId = () => `${Date.now()}-${Math.random().toString(36).slice(2, 8)}`;

/** The microphone is open, or about to be opened or closed. */
export const isCapturing = (status: RecordingStatus) =>
  ['preparing', 'recording', 'stopping'].includes(status);

export const canHideUi = (status: RecordingStatus) => !isCapturing(status);

export const isSending = (status: RecordingStatus) => status === 'uploading' || status === 'processing';

/** Nothing new can begin. */
export const isOccupied = (status: RecordingStatus) => isCapturing(status) || isSending(status);

/** When the recording would have begun without its pauses. Time comes from the clock, since ticks get lost. */
export function effectiveStart(
  { status, startedAt, pausedAccumMs, pausedAt }: RecordingSession,
  now = Date.now(),
) {
  if (status !== 'recording' || startedAt === null) return now;
  return startedAt + pausedAccumMs + (now - (pausedAt ?? now));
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

/** The key of the text that stands for a session's error. */
export function recordingErrorKey({
  status,
  errorMessage,
}: Pick<RecordingSession, 'status' | 'errorMessage'>) {
  if (!errorMessage) return null;
  const { fileTooLarge, uploadFailed } = MEETING_RECORDING_ERROR_CODES;
  if (errorMessage === fileTooLarge || /too large|maximum size/i.test(errorMessage))
    return 'record.fileTooLarge';
  return errorMessage === uploadFailed || status === 'upload_failed' ? 'alert.failedUpload' : 'record.error';
}

/** Whether a restart of the app could lose recorded sound. */
export function recordingIsBusy({ session, hydrated }: { session: RecordingSession; hydrated: boolean }) {
  if (!hydrated) return true;
  if (session.status !== 'idle' && session.status !== 'error') return true;
  return session.pendingUpload || session.audioUri !== null;
}
