import {
  asAnyText,
  asFlag,
  asNumber,
  asRecord,
  asRecords,
  asText,
  asTexts,
  isRecord,
} from '@/services/parse';

export type MeetingDecision = ReturnType<typeof readDecision>;
/** A position in the transcript. */
export type TranscriptCitation = MeetingDecision['citations'][number];

export type MeetingInsights = ReturnType<typeof readInsights>;
export type MeetingActionItem = MeetingInsights['action_items'][number];

export type MeetingRecord = ReturnType<typeof readMeeting>;

export type MeetingListPage = { meetings: MeetingRecord[]; total: number; page: number; limit: number };

export type MeetingDetail = ReturnType<typeof readMeetingDetail>;

/** Determines how often a meeting in progress is polled. */
export type PollPhase = 'startup' | 'recording' | 'processing';

const PHASES = new Map<string, PollPhase>([
  ['pending', 'startup'],
  ['joining', 'startup'],
  ['recording', 'recording'],
  ['uploading', 'processing'],
  ['processing', 'processing'],
  ['finalising', 'processing'],
  ['joining_call', 'startup'],
  ['in_waiting_room', 'startup'],
  ['in_call_not_recording', 'startup'],
  ['in_call_recording', 'recording'],
]);

export const ACTIVE_STATUSES = [...PHASES.keys()];
export const FAILED_MEETING_STATUSES = ['failed', 'error', 'fatal'];

export const pollPhase = (status: string | undefined) => PHASES.get(status ?? '') ?? null;
export const isActiveStatus = (status: string | undefined) => ACTIVE_STATUSES.includes(status ?? '');
export const isFailedMeetingStatus = (status: string) => FAILED_MEETING_STATUSES.includes(status);

const readDecision = (item: Record<string, unknown>) => ({
  id: asText(item.id) ?? '',
  description: asText(item.description) ?? '',
  citations: asRecords(item.citations, (citation) => ({
    segment_index: asNumber(citation.segment_index) ?? -1,
    start_time: asNumber(citation.start_time),
  })),
});

const readInsights = (insights: Record<string, unknown>) => ({
  action_items: asRecords(insights.action_items, (item) => ({
    ...readDecision(item),
    owner: asText(item.owner),
    due_date: asText(item.due_date),
  })),
  decisions: asRecords(insights.decisions, readDecision),
});

/** Some records contain the number as text. */
const readCount = (value: unknown) => asNumber(asText(value) ? Number(value) : value);

export function readMeeting(value: unknown) {
  const record = asRecord(value);
  const id = asText(record.id);
  if (!id) throw new Error('The answer names no meeting');
  const ticked = record.completed_action_items;
  return {
    id,
    title: asText(record.title) ?? '',
    /** "zoom", "google_meet", "teams", "paste", "unknown", or "local" for a recording. */
    platform: asText(record.platform),
    /** The state of the meeting, such as "recording" or "done", even if no bot has joined a call. */
    bot_status: asText(record.bot_status) ?? '',
    /** The progress, or why the meeting failed. The app chooses its own text by this. */
    bot_status_message: asText(record.bot_status_message),
    scheduled_at: asText(record.scheduled_at),
    started_at: asText(record.started_at),
    created_at: asText(record.created_at),
    updated_at: asText(record.updated_at),
    duration_seconds: asNumber(record.duration_seconds),
    participant_count: readCount(record.participant_count),
    /** Null or empty until there is a summary. Also empty if the user has emptied it. */
    summary: asAnyText(record.summary)?.trim() ?? null,
    /** Older meetings have `action_items` and `decisions` instead of `meeting_insights`. */
    action_items: asTexts(record.action_items),
    decisions: asTexts(record.decisions),
    key_topics: asTexts(record.key_topics),
    meeting_insights: isRecord(record.meeting_insights) ? readInsights(record.meeting_insights) : null,
    /** The positions of the ticked items in the `actions` of `shownInsights`. */
    completed_action_items: Array.isArray(ticked) ? ticked.filter(Number.isInteger) : [],
    /** The id of the notetaker (a bot that joins the call and records it), if there is one. */
    recall_bot_id: asText(record.recall_bot_id),
    recording_url: asText(record.recording_url),
  };
}

export type Tick = { position: number; isDone: boolean };

export const withTick = (completed: number[], { position, isDone }: Tick) => {
  if (isDone === completed.includes(position)) return completed;
  return isDone
    ? [...completed, position].sort((a, b) => a - b)
    : completed.filter((other) => other !== position);
};

export const readMeetingResponse = (response: unknown) => readMeeting(asRecord(response).meeting);

export function readMeetingDetail(response: unknown) {
  const { meeting, participants, capabilities } = asRecord(response);
  const { canEdit, canReadTranscript } = asRecord(capabilities);
  return {
    meeting: readMeeting(meeting),
    participants: asRecords(participants, (participant) => ({
      name: asText(participant.name) ?? '',
      is_host: asFlag(participant.is_host),
    })),
    capabilities: { canEdit: asFlag(canEdit, true), canReadTranscript: asFlag(canReadTranscript, true) },
  };
}
