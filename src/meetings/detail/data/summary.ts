import { formatAudioClock } from '@/media/data/audioTime';
import type { MeetingActionItem, MeetingDecision, MeetingRecord } from '@/meetings/data/meeting';
import type { MeetingTextKey } from '@/meetings/data/meetingFormats';
import { displayStartTime, hasRealTimings } from '@/meetings/transcript/data/turns';

/** Older meetings have only plain lists of action items and decisions. */
export function shownInsights({ meeting_insights: insights, action_items, decisions }: MeetingRecord) {
  const asItem =
    (kind: string) =>
    (description: string, position: number): MeetingActionItem => ({
      id: `legacy-${kind}-${position}`,
      description,
      owner: null,
      due_date: null,
      citations: [],
    });
  const actions = insights?.action_items.length ? insights.action_items : action_items.map(asItem('action'));
  const shownDecisions: MeetingDecision[] = insights?.decisions.length
    ? insights.decisions
    : decisions.map(asItem('decision'));
  const starts = [...actions, ...shownDecisions].flatMap(({ citations }) =>
    citations.map(({ start_time }) => start_time),
  );
  return { actions, decisions: shownDecisions, hasTimings: hasRealTimings(starts) };
}

/** 65.4 gives "1:05". Returns null without times. */
export function citationTime(startTime: number | null, hasTimings: boolean) {
  const seconds = displayStartTime(startTime, hasTimings);
  return seconds === null ? null : formatAudioClock(seconds * 1000);
}

/** Returns the key of the text to show instead of a summary, or null if there is one. */
export function summaryPlaceholder(
  { bot_status, bot_status_message, summary }: MeetingRecord,
  isLate: boolean,
): MeetingTextKey | null {
  if (bot_status === 'failed') return 'detail.noSummary';
  if (bot_status !== 'done') return 'detail.summaryPending';
  if (summary) return null;
  const isGenerating = /summary/i.test(bot_status_message ?? '');
  // The user may have emptied the summary, and can write a new one.
  if (summary === '' && !isGenerating) return null;
  if (isLate) return 'detail.summaryDelayed';
  return isGenerating ? 'detail.generatingSummary' : 'detail.noSummary';
}
