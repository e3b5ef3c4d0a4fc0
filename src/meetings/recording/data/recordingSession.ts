/**
 * Each user has one session: a recording with the microphone, or a picked audio file.
 * A recording goes `idle → preparing → recording → stopping → idle`, and then its meeting opens.
 * A file goes `idle → uploading → processing → idle`. After a failure, the file waits in `upload_failed`, and after a
 * restart or a sign-out in `review`.
 */

import { currentCopy } from '@/i18n/copy';
import { formatLocaleDate } from '@/i18n/format';
import { shownLocale } from '@/i18n/shownLocale';
import { MAX_SPEECH_RECORDING_SECONDS } from '@/services/device/media/speech';
import { getMeetingCreationCopy } from '../meetingCreation.copy';
import type { RecordingAttempt } from './recordingUploads';

type Shown = {
  title: string;
  /** Whether the session is shown. The user can hide an upload. */
  uiVisible: boolean;
};

/** "error": the last start has failed. */
export type IdleSession = Shown & { status: 'idle' | 'error' };

/** A recording with the microphone. Its audio is in a `ChunkQueue`. */
export type LiveSession = Shown & {
  status: 'preparing' | 'recording' | 'stopping';
  meetingId: string | null;
  startedAt: number;
  /** The length of earlier pauses and of the device's sleep. */
  pausedAccumMs: number;
  /** When the current pause or the stop began. Null while the microphone records. */
  pausedAt: number | null;
  hasFinishedChunk: boolean;
  microphone: {
    /** The microphone couldn't be opened again after a pause. */
    hasFailed: boolean;
    /** The microphone has delivered no sound for some seconds. */
    noInput: boolean;
    /** The last chunk was silent. */
    noAudioCaptured: boolean;
    /** Since when the microphone is closed against the user's will. */
    soundLostAt: number | null;
    /** When the device was last asleep. Nothing was recorded then. */
    slept: { from: number; to: number } | null;
  };
  /**
   * What is wrong with finished chunks: the user is signed out, the meeting was deleted ("gone"), uploads have failed
   * and are retried ("waiting"), or something else, such as a full disk ("failing").
   */
  delay: 'signedOut' | 'gone' | 'waiting' | 'failing' | null;
};

export type FileSession = Shown & {
  status: 'review' | 'uploading' | 'upload_failed';
  sessionId: string;
  audioUri: string;
  fileName?: string;
  mimeType?: string;
  /** Whether an interrupted upload starts again by itself. */
  pendingUpload: boolean;
  /** An earlier attempt, which may already have created the meeting. */
  attempt: RecordingAttempt | null;
  errorMessage: RecordingErrorCode | null;
  elapsedSeconds: number;
};

/** The service is transcribing the meeting. */
export type ProcessingSession = Shown & { status: 'processing'; meetingId: string };

export type RecordingSession = IdleSession | LiveSession | FileSession | ProcessingSession;

export const MEETING_RECORDING_ERROR_CODES = {
  generic: 'generic',
  fileTooLarge: 'file_too_large',
  uploadFailed: 'upload_failed',
} as const;

export type RecordingErrorCode =
  (typeof MEETING_RECORDING_ERROR_CODES)[keyof typeof MEETING_RECORDING_ERROR_CODES];

const generatedTitles = new Set<string>();

/** Returns, for example, "Recording - Jan 5, 2025 3:04 PM". */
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

/** Returns the title that the user has typed, or else a new default title. */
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
  hasFinishedChunk: false,
  microphone: { hasFailed: false, noInput: false, noAudioCaptured: false, soundLostAt: null, slept: null },
  delay: null,
});

export const createSessionId = () => `${Date.now()}-${Math.random().toString(36).slice(2, 8)}`;

/** Whether the session is a recording with the microphone, even if it is paused, starting or stopping. */
export const isLive = (session: RecordingSession): session is LiveSession =>
  ['preparing', 'recording', 'stopping'].includes(session.status);

export const isFileSession = (session: RecordingSession): session is FileSession => 'audioUri' in session;

export const isPaused = (session: RecordingSession) =>
  session.status === 'recording' && session.pausedAt !== null;

export const isUploadingOrProcessing = ({ status }: RecordingSession) =>
  status === 'uploading' || status === 'processing';

/** No other recording or upload can begin then. */
export const isRecordingOrUploading = (session: RecordingSession) =>
  isLive(session) || isUploadingOrProcessing(session);

export const meetingIdOf = (session: RecordingSession) => ('meetingId' in session ? session.meetingId : null);

/** Returns the start, moved later by the length of all pauses. The time since then is the duration. */
export function startWithoutPauses(session: RecordingSession, now = Date.now()) {
  if (!isLive(session) || session.status === 'preparing') return now;
  return session.startedAt + session.pausedAccumMs + (now - (session.pausedAt ?? now));
}

export function elapsedSeconds(session: RecordingSession, now = Date.now()) {
  const seconds = Math.floor((now - startWithoutPauses(session, now)) / 1000);
  return Math.min(Math.max(seconds, 0), MAX_SPEECH_RECORDING_SECONDS);
}

/** 65 → "01:05", 7200 → "120:00". */
export function formatTime(seconds: number) {
  const wholeSeconds = Math.max(Math.floor(seconds), 0);
  return [Math.floor(wholeSeconds / 60), wholeSeconds % 60]
    .map((part) => String(part).padStart(2, '0'))
    .join(':');
}

const FILE_ERRORS = {
  generic: 'record.error',
  file_too_large: 'record.fileTooLarge',
  upload_failed: 'alert.failedUpload',
} as const;

export function recordingErrorKey(session: RecordingSession) {
  if (session.status === 'error') return 'record.error';
  if (isLive(session)) {
    const isWrong =
      session.microphone.hasFailed || session.delay === 'signedOut' || session.delay === 'failing';
    return isWrong ? 'record.error' : null;
  }
  return isFileSession(session) && session.errorMessage ? FILE_ERRORS[session.errorMessage] : null;
}
