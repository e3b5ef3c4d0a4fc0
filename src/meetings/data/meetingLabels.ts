/*
 * Derives what the interface says about a meeting from its raw fields: the platform's name, a
 * status badge, the reason for a failure, whether a retry makes sense, and its topics and time.
 * Most results are keys of texts rather than texts, so the caller translates them.
 * `isMeetingRetryable` builds on `meetingFailureReason`: a failure with a known reason is never
 * offered for a retry.
 */
import type { ThemeColors } from '@/theme/colors';
import { isFailedMeetingStatus, type MeetingRecord } from './meeting';
import type { MeetingFormats, MeetingTextKey } from './meetingFormats';

/**
 * The map is built on each call because three of its labels depend on the language. Returns null
 * for a missing platform or one that isn't listed.
 */
export function getPlatformLabel(platform: string | null, { text }: MeetingFormats): string | null {
  const labels = new Map([
    ['zoom', 'Zoom'],
    ['google_meet', 'Google Meet'],
    ['teams', 'Teams'],
    ['paste', text('platform.pasted')],
    ['unknown', text('platform.meeting')],
    ['local', text('platform.voice')],
  ]);
  return labels.get(platform ?? '') ?? null;
}

/**
 * The tone is the name of a theme colour, not a colour value, so it suits any theme.
 */
type Badge = { label: MeetingTextKey; tone: keyof ThemeColors };

/**
 * Statuses have to match exactly. One that is in no row, such as "pending", gets the fallback of
 * `meetingStatusBadge`.
 */
const BADGES: [statuses: string[], Badge][] = [
  [['done'], { label: 'status.done', tone: 'success' }],
  [['recording', 'in_call_recording'], { label: 'status.recording', tone: 'destructive' }],
  [['processing', 'uploading', 'finalising'], { label: 'status.processing', tone: 'warning' }],
  [['joining', 'joining_call'], { label: 'status.joining', tone: 'primary' }],
  [['in_waiting_room'], { label: 'status.waiting', tone: 'primary' }],
  [['in_call_not_recording'], { label: 'status.inCall', tone: 'primary' }],
  [['failed', 'fatal'], { label: 'status.failed', tone: 'destructive' }],
  [['error'], { label: 'status.error', tone: 'destructive' }],
];

/**
 * An empty or unlisted status is shown as pending, so a new status of the service gives a muted
 * badge and no error.
 */
export const meetingStatusBadge = (status: string): Badge =>
  BADGES.find(([statuses]) => statuses.includes(status))?.[1] ?? {
    label: 'status.pending',
    tone: 'mutedForeground',
  };

/** Failures that a retry can't fix and that have their own text, by `bot_status_message`. */
const KNOWN_FAILURES = new Map<string, MeetingTextKey>([
  ['meeting_requires_sign_in', 'detail.errorRequiresSignIn'],
  ['bot_not_allowed', 'detail.errorBotNotAllowed'],
  ['host_ended_meeting_for_all', 'detail.errorHostEnded'],
  ['meeting_not_started', 'detail.errorNotStarted'],
  ['kicked_from_meeting', 'detail.errorKicked'],
  ['timeout_exceeded_waiting_room', 'detail.errorWaitingRoomTimeout'],
  ['call_ended_by_platform_waiting_room_timeout', 'detail.errorWaitingRoomTimeout'],
  ['bot_kicked_from_waiting_room', 'detail.errorKickedFromWaitingRoom'],
  ['timeout_exceeded_noone_joined', 'detail.errorNooneJoined'],
  ['timeout_exceeded_only_bots_in_call', 'detail.errorOnlyBots'],
  ['timeout_exceeded_in_call_not_recording', 'detail.errorNoRecording'],
  ['timeout_exceeded_recording_permission_denied', 'detail.errorRecordingPermissionDenied'],
  ['no_recording_captured', 'detail.errorNoRecording'],
  ['No recording found after retries', 'detail.errorNoRecording'],
  ['No recording found on Recall', 'detail.errorNoRecording'],
  ['No recording available to retry', 'detail.errorNoRecording'],
]);

/** "generic": the reason isn't known, so a retry may help. */
type FailureReason = { kind: 'noSpeech' | 'noAudio' | 'generic' } | { kind: 'known'; key: MeetingTextKey };

/**
 * Returns null unless the status is one of the failed ones, even if a message is present. The
 * special messages are compared before the table, because their result depends on more than an
 * exact match.
 */
export function meetingFailureReason({
  bot_status,
  bot_status_message,
  duration_seconds,
}: MeetingRecord): FailureReason | null {
  if (!isFailedMeetingStatus(bot_status)) return null;
  const message = bot_status_message?.trim() ?? '';
  // Only the beginning is compared, since details may follow, as in "No speech detected in
  // recording (12 s)".
  if (message.startsWith('No speech detected in recording')) return { kind: 'noSpeech' };
  // A recording without sound still has a duration. If that is missing, the recording was cut off.
  if (message === 'Recording produced no audio chunks.')
    return duration_seconds ? { kind: 'noAudio' } : { kind: 'known', key: 'detail.recordingCutOff' };
  // The lookup is exact, including upper and lower case. Any other message, even an empty one,
  // becomes "generic".
  const key = KNOWN_FAILURES.get(message);
  return key ? { kind: 'known', key } : { kind: 'generic' };
}

/** A retry needs a call's recording, a file or a pasted text. */
export const isMeetingRetryable = (meeting: MeetingRecord) =>
  meeting.bot_status === 'failed' &&
  meetingFailureReason(meeting)?.kind === 'generic' &&
  meeting.bot_status_message?.trim() !== 'Bot encountered a fatal error. Cannot retry.' &&
  Boolean(meeting.recall_bot_id || meeting.recording_url || meeting.platform === 'paste');

/** What a model writes if it has found no topic, such as "Insufficient data." */
const PLACEHOLDER_TOPIC =
  /^(?:insufficient|no|not enough|limited)\b[\w\s-]{0,40}\b(?:content|evidence|discussion|information|data|context)\b\.?$/i;

/**
 * The pattern covers the whole topic, so spaces around it have to go first. "Insufficient data."
 * matches, but "Notes on data" doesn't.
 */
export const isPlaceholderTopic = (topic: string) => PLACEHOLDER_TOPIC.test(topic.trim());

export const meaningfulTopics = (topics: string[]) => topics.filter((topic) => !isPlaceholderTopic(topic));

/**
 * Falls back only on null, in this order: the actual start, the planned one, the creation. The
 * result may still be null.
 */
export const startOrCreationTime = (meeting: MeetingRecord) =>
  meeting.started_at ?? meeting.scheduled_at ?? meeting.created_at;

export const WIDE_DOT = '  ·  ';
