import { hasStatus } from '@/services/apiErrors';
import { callApi } from '@/services/callApi';
import { NotAuthenticatedError } from '@/services/fetchAsUser';
import { deletion, makeOnce, makeSure } from '@/services/makeOnce';
import { asNumber, asRecord, asRecords, asText } from '@/services/parse';
import { queryKeys } from '@/services/queryKeys';
import { newest } from '@/services/recentWrites';
import { apiPath } from '@/services/requests';
import { getCurrentSession } from '@/services/session/session';
import {
  isFailedMeetingStatus,
  type MeetingListPage,
  readMeeting,
  readMeetingAnswer,
  readMeetingDetail,
  type Tick,
  withTick,
} from './meeting';

/** The meeting no longer exists, or not for this user: asking again can't help. */
export const isPermanentMeetingsError = (error: unknown) => hasStatus(error, 403, 404);

/** For a `catch`: to who is signed out a list is empty. */
export const whenSignedOut =
  <Empty>(empty: Empty) =>
  async (error: unknown) => {
    if (error instanceof NotAuthenticatedError) return empty;
    if (hasStatus(error, 401) && !(await getCurrentSession())) return empty;
    throw error;
  };

export const fetchMeetings = (page = 1, limit = 20): Promise<MeetingListPage> =>
  callApi(apiPath`meetings`, {
    query: { page, limit },
    parse(answer) {
      const list = asRecord(answer);
      return {
        meetings: asRecords(list.meetings, readMeeting),
        total: asNumber(list.total) ?? 0,
        page: asNumber(list.page) ?? page,
        limit: asNumber(list.limit) ?? limit,
      };
    },
  }).catch(whenSignedOut({ meetings: [], total: 0, page, limit }));

export const fetchMeeting = (id: string) => callApi(apiPath`meetings/${id}`, { parse: readMeetingDetail });

/** For what is to be laid over it. */
export const fetchNewestMeeting = async (id: string) =>
  newest(queryKeys.meetings.detail(id), await fetchMeeting(id));

export type MeetingStatusResponse = { status: string | null; message: string | null };

const readStatus = (answer: unknown): MeetingStatusResponse => ({
  status: asText(asRecord(answer).status),
  message: asText(asRecord(answer).message),
});

export const fetchMeetingStatus = (id: string) =>
  callApi(apiPath`meetings/${id}/status`, { parse: readStatus });

export type MeetingChange = { title?: string; summary?: string; completed_action_items?: number[] };

export function updateMeeting(id: string, body: MeetingChange) {
  const isSummary = body.summary !== undefined && body.title === undefined;
  const path = isSummary ? apiPath`meetings/${id}/summary` : apiPath`meetings/${id}`;
  return makeSure(() =>
    callApi(path, { method: 'PATCH', body, deadlineMs: 30_000, parse: readMeetingAnswer }),
  );
}

/** The service takes only the whole list: what others have ticked meanwhile stays. */
export async function tickActionItem(id: string, tick: Tick) {
  const { meeting } = await fetchNewestMeeting(id);
  const change = { completed_action_items: withTick(meeting.completed_action_items, tick) };
  await updateMeeting(id, change);
  return change;
}

export const deleteMeeting = (id: string) =>
  deletion(() => callApi(apiPath`meetings/${id}`, { method: 'DELETE' }));

export async function retryMeetingTranscription(id: string): Promise<MeetingStatusResponse> {
  const { status, message } = await makeOnce(
    `transcription ${id}`,
    () => callApi(apiPath`meetings/${id}/retry`, { method: 'POST', parse: readStatus }),
    async () => {
      const now = await fetchMeetingStatus(id);
      return isFailedMeetingStatus(now.status ?? '') ? undefined : now;
    },
  );
  return { status: status ?? 'processing', message };
}
