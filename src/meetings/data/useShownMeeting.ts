import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { queryKeys } from '@/services/queryKeys';
import { useHasLasted } from '@/ui/hooks/useHasLasted';
import { isActiveStatus, isFailedMeetingStatus, type MeetingRecord, pollPhase } from './meeting';
import { invalidateMeeting, useMeeting } from './meetings';
import { fetchMeetingStatus } from './meetingsApi';
import { phaseDelayMs } from './pollPace';

const SUMMARY_WAIT_MS = 90_000;
const SUMMARY_POLL_MS = 3000;

/** The longer a status lasts, the longer the pause. */
function createPollDelay() {
  let seen = { status: '', since: 0 };
  return (status: string) => {
    const phase = pollPhase(status);
    // Only the summary is missing.
    if (!phase) return SUMMARY_POLL_MS;
    if (status !== seen.status) seen = { status, since: Date.now() };
    return phaseDelayMs(phase, Date.now() - seen.since);
  };
}

async function pollStatus(id: string) {
  const response = await fetchMeetingStatus(id);
  // After the meeting's end, each poll also refetches its record, in which the summary will appear.
  if (response.status === 'done' || isFailedMeetingStatus(response.status ?? '')) invalidateMeeting(id);
  return response;
}

/** Polls a meeting in progress, and for a while a finished one without a summary. */
export function useMeetingStatus(id: string, status: string, awaitingSummary: boolean) {
  const [pollDelay] = useState(createPollDelay);
  const isWaiting = status === 'done' && awaitingSummary;
  const isSummaryLate = useHasLasted(isWaiting ? id : null, SUMMARY_WAIT_MS);
  const { data, dataUpdatedAt } = useQuery({
    queryKey: queryKeys.meetings.status(id),
    queryFn: () => pollStatus(id),
    enabled: id !== '' && (isActiveStatus(status) || (isWaiting && !isSummaryLate)),
    refetchInterval: ({ state }) => pollDelay(state.data?.status ?? status),
  });
  return { data, dataUpdatedAt, isSummaryLate };
}

/** The status comes from the last poll, unless the record is newer. */
export function useShownMeeting(id: string) {
  const { data: detail, dataUpdatedAt, error, isFetching, refetch } = useMeeting(id);
  const record = detail?.meeting;
  const poll = useMeetingStatus(id, record?.bot_status ?? '', !record?.summary);
  const polled = poll.dataUpdatedAt > dataUpdatedAt ? poll.data : undefined;
  const meeting: MeetingRecord | undefined = record && {
    ...record,
    bot_status: polled?.status ?? record.bot_status,
    bot_status_message: polled?.message ?? record.bot_status_message,
  };
  return {
    detail: detail && meeting && { ...detail, meeting },
    isSummaryLate: poll.isSummaryLate,
    error,
    isFetching,
    refetch,
  };
}
