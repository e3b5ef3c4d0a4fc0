import { hasStatus } from '@/services/apiErrors';
import { callApi } from '@/services/callApi';
import { asNumber, asRecord, asRecords, asText } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { type MeetingListPage, readMeeting, readMeetingAnswer, readMeetingDetail } from './meeting';

/** Calls about meetings and the calendar go out once: only uploads renew a token that is refused. */
export const ONCE = { renew: false } as const;

/** The meeting no longer exists, or not for this user: asking again can't help. */
export const isPermanentMeetingsError = (error: unknown) => hasStatus(error, 403, 404);

/** For a `catch`: to who is signed out a list is empty. */
export const whenSignedOut =
  <Empty>(empty: Empty) =>
  (error: unknown) => {
    if (hasStatus(error, 401)) return empty;
    throw error;
  };

export const fetchMeetings = (page = 1, limit = 20): Promise<MeetingListPage> =>
  callApi(apiPath`meetings`, {
    ...ONCE,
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

export const fetchMeeting = (id: string) =>
  callApi(apiPath`meetings/${id}`, { ...ONCE, parse: readMeetingDetail });

export type MeetingStatusResponse = { status: string | null; message: string | null };

const readStatus = (answer: unknown): MeetingStatusResponse => ({
  status: asText(asRecord(answer).status),
  message: asText(asRecord(answer).message),
});

export const fetchMeetingStatus = (id: string) =>
  callApi(apiPath`meetings/${id}/status`, { ...ONCE, parse: readStatus });

const createMeeting = (body: object) =>
  callApi(apiPath`meetings`, { ...ONCE, body, parse: readMeetingAnswer });

export const createMeetingFromUrl = (request: { meeting_url: string; title?: string }) =>
  createMeeting(request);

export const createMeetingFromPaste = (request: { title: string; transcript_text: string }) =>
  createMeeting(request);

export type MeetingChange = { title?: string; summary?: string; completed_action_items?: number[] };

export function updateMeeting(id: string, body: MeetingChange) {
  const isSummary = body.summary !== undefined && body.title === undefined;
  const path = isSummary ? apiPath`meetings/${id}/summary` : apiPath`meetings/${id}`;
  return callApi(path, { ...ONCE, method: 'PATCH', body, parse: readMeetingAnswer });
}

export const deleteMeeting = (id: string) => callApi(apiPath`meetings/${id}`, { ...ONCE, method: 'DELETE' });

export async function retryMeetingTranscription(id: string): Promise<MeetingStatusResponse> {
  const { status, message } = await callApi(apiPath`meetings/${id}/retry`, {
    ...ONCE,
    method: 'POST',
    parse: readStatus,
  });
  return { status: status ?? 'processing', message };
}
