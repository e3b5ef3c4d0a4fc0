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
  readMeetingDetail,
  readMeetingResponse,
  type Tick,
  withTick,
} from './meeting';

/** The meeting was deleted, or the user has no access to it. */
export const isPermanentMeetingsError = (error: unknown) => hasStatus(error, 403, 404);

/** Use this in a `catch`. */
export const emptyIfSignedOut =
  <Empty>(empty: Empty) =>
  async (error: unknown) => {
    if (error instanceof NotAuthenticatedError) return empty;
    if (hasStatus(error, 401) && !(await getCurrentSession())) return empty;
    throw error;
  };

export const fetchMeetings = (page = 1, limit = 20): Promise<MeetingListPage> =>
  callApi(apiPath`meetings`, {
    query: { page, limit },
    parse(response) {
      const list = asRecord(response);
      return {
        meetings: asRecords(list.meetings, readMeeting),
        total: asNumber(list.total) ?? 0,
        page: asNumber(list.page) ?? page,
        limit: asNumber(list.limit) ?? limit,
      };
    },
  }).catch(emptyIfSignedOut({ meetings: [], total: 0, page, limit }));

export const fetchMeeting = (id: string) => callApi(apiPath`meetings/${id}`, { parse: readMeetingDetail });

/** Returns the meeting with changes that were just saved, which a response may still lack. Use this before a change. */
export const fetchNewestMeeting = async (id: string) =>
  newest(queryKeys.meetings.detail(id), await fetchMeeting(id));

export type MeetingStatusResponse = { status: string | null; message: string | null };

const readStatus = (response: unknown): MeetingStatusResponse => ({
  status: asText(asRecord(response).status),
  message: asText(asRecord(response).message),
});

export const fetchMeetingStatus = (id: string) =>
  callApi(apiPath`meetings/${id}/status`, { parse: readStatus });

export type MeetingChange = { title?: string; summary?: string; completed_action_items?: number[] };

export function updateMeeting(id: string, body: MeetingChange) {
  const isSummary = body.summary !== undefined && body.title === undefined;
  const path = isSummary ? apiPath`meetings/${id}/summary` : apiPath`meetings/${id}`;
  return makeSure(() =>
    callApi(path, { method: 'PATCH', body, deadlineMs: 30_000, parse: readMeetingResponse }),
  );
}

/** The service accepts only the whole list, so this changes the newest one, which keeps other devices' ticks. */
export async function tickActionItem(id: string, tick: Tick) {
  const { meeting } = await fetchNewestMeeting(id);
  const change = { completed_action_items: withTick(meeting.completed_action_items, tick) };
  await updateMeeting(id, change);
  return change;
}

export const deleteMeeting = (id: string) =>
  deletion(() => callApi(apiPath`meetings/${id}`, { method: 'DELETE' }));

/** After a lost response, the transcription has begun if the meeting no longer counts as failed. */
export async function retryMeetingTranscription(id: string): Promise<MeetingStatusResponse> {
  const { status, message } = await makeOnce(
    `transcription ${id}`,
    () => callApi(apiPath`meetings/${id}/retry`, { method: 'POST', parse: readStatus }),
    async () => {
      const current = await fetchMeetingStatus(id);
      return isFailedMeetingStatus(current.status ?? '') ? undefined : current;
    },
  );
  return { status: status ?? 'processing', message };
}
