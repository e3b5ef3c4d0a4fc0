import { type MeetingRecord, pollPhase } from '@/meetings/data/meeting';
import type { MeetingTextKey } from '@/meetings/data/meetingFormats';
import { normalizeForSearch } from '@/services/normalizeForSearch';

export const ALL_PLATFORMS = 'all';

export const isUpcomingScheduledMeeting = ({ started_at, scheduled_at }: MeetingRecord) =>
  !started_at && Date.parse(scheduled_at ?? '') > Date.now();

/** Null for a call that is planned for later. The notetaker may join it early. */
export const currentPhase = (meeting: MeetingRecord) =>
  meeting.bot_status === 'pending' && isUpcomingScheduledMeeting(meeting)
    ? null
    : pollPhase(meeting.bot_status);

export const platformsOf = (meetings: MeetingRecord[]) => [
  ...new Set(meetings.flatMap(({ platform }) => platform ?? [])),
];

export function filterMeetings(meetings: MeetingRecord[], search: string, platform: string) {
  const query = normalizeForSearch(search.trim());
  return meetings.filter(
    (meeting) =>
      normalizeForSearch(meeting.title).includes(query) &&
      (platform === ALL_PLATFORMS || meeting.platform === platform),
  );
}

const MONTHS = ['jan', 'feb', 'mar', 'apr', 'may', 'jun', 'jul', 'aug', 'sep', 'oct', 'nov', 'dec'];
const DATED_ENDING = /\s[-–—]\s+([A-Za-z]{3})\s+(\d{1,2}),\s+(\d{4})\s+(\d{1,2}:\d{2}\s?[AP]M)\s*$/;

/**
 * Removes the meeting's own date from its title, since the list has a column for it: "Team sync - Jan 5, 2025 3:04 PM"
 * becomes "Team sync · 3:04 PM".
 */
export function meetingListTitle(title: string, date: Date) {
  const ending = DATED_ENDING.exec(title);
  if (!ending) return title;
  const [, month = '', day, year, time = ''] = ending;
  const isThatDay =
    MONTHS.indexOf(month.toLowerCase()) === date.getMonth() &&
    Number(day) === date.getDate() &&
    Number(year) === date.getFullYear();
  const name = title.slice(0, ending.index).trim();
  // No-break spaces keep the time and its dot together.
  return isThatDay && name ? name + ` · ${time}`.replace(/\s/g, '\u00a0') : title;
}

/** Returns what a card says about a meeting in progress, or null if it says nothing. */
export function progressLine({
  bot_status: status,
  bot_status_message: message,
}: MeetingRecord): MeetingTextKey | null {
  if (status === 'in_waiting_room') return 'detail.waitingRoomHint';
  if (status === 'done' || !message) return null;
  if (status === 'joining' || status === 'joining_call') return 'detail.joiningMeeting';
  return status === 'recording' || status === 'in_call_recording'
    ? 'detail.recordingProgress'
    : 'detail.processingMeeting';
}
