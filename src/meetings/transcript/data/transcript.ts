import { useQuery } from '@tanstack/react-query';
import { fetchMeetingPeople } from '@/meetings/data/people';
import { callApi } from '@/services/callApi';
import { makeOnce, makeSure } from '@/services/makeOnce';
import { asNumber, asRecord, asRecords, asText } from '@/services/parse';
import { queryKeys } from '@/services/queryKeys';
import { apiPath } from '@/services/requests';

/** One line of a transcript, which the service calls a segment. */
export type TranscriptSegment = ReturnType<typeof readSegment>;

/** Only responses about speakers have the `person_` fields. */
export type TranscriptSpeaker = {
  speaker_key: string;
  raw_speaker_name: string;
  display_name: string;
  segment_count: number;
  person_id?: string | null;
  person_display_name?: string | null;
  person_primary_email?: string | null;
  person_cluster_key?: string | null;
};

/** Who a speaker is. "none" removes the person. */
export type PersonAssignment =
  | { mode: 'none' }
  | { mode: 'existing'; cluster_key: string }
  | { mode: 'create'; display_name: string; primary_email: string | null };

/** Without a `person_assignment`, only the speaker's name changes. */
export type SpeakerChange = {
  speaker_key: string;
  display_name: string;
  person_assignment?: PersonAssignment;
};

const readSegment = (segment: Record<string, unknown>) => ({
  id: asText(segment.id) ?? String(segment.segment_index),
  /** Citations refer to this index. */
  segment_index: asNumber(segment.segment_index) ?? -1,
  speaker_key: asText(segment.speaker_key) ?? '',
  /** The name from the transcription. */
  speaker_name: asText(segment.speaker_name) ?? '',
  /** The name that the user has chosen. */
  speaker_display_name: asText(segment.speaker_display_name),
  content: asText(segment.content) ?? '',
  /** In seconds. In a transcript without timings, all are null or 0. */
  start_time: asNumber(segment.start_time),
  end_time: asNumber(segment.end_time),
});

const PAGE_SIZE = 100;
const MAX_PAGES = 50;

/** `isCut`: the transcript is longer than what was fetched. Rejects if any page fails. */
export async function fetchTranscript(id: string) {
  const segments: TranscriptSegment[] = [];
  let hasMore = true;
  for (let pages = 0; hasMore && pages < MAX_PAGES; pages++) {
    const query = { limit: PAGE_SIZE, offset: segments.length };
    const page = await callApi(apiPath`meetings/${id}/transcript`, { query });
    const lines = asRecords(page.segments, readSegment);
    segments.push(...lines);
    hasMore = Boolean(page.has_more) && lines.length > 0;
  }
  return { segments, meeting_id: id, isCut: hasMore };
}

export const useMeetingTranscript = (id: string, status: string) =>
  useQuery({
    queryKey: queryKeys.meetings.transcript(id),
    queryFn: () => fetchTranscript(id),
    enabled: id !== '' && status === 'done',
  });

const readSpeakers = (response: unknown) =>
  asRecords(
    asRecord(response).speakers,
    (speaker): TranscriptSpeaker => ({
      speaker_key: asText(speaker.speaker_key) ?? '',
      raw_speaker_name: asText(speaker.raw_speaker_name) ?? '',
      display_name: asText(speaker.display_name) ?? '',
      segment_count: asNumber(speaker.segment_count) ?? 0,
      person_id: asText(speaker.person_id),
      person_display_name: asText(speaker.person_display_name),
      person_primary_email: asText(speaker.person_primary_email),
      person_cluster_key: asText(speaker.person_cluster_key),
    }),
  );

/** Returns all speakers of the meeting. */
export function saveSpeakerChange(id: string, change: SpeakerChange) {
  const path = apiPath`meetings/${id}/speakers`;
  const assign = (body: SpeakerChange) => makeSure(() => callApi(path, { body, parse: readSpeakers }));
  const { person_assignment: assignment } = change;
  if (assignment?.mode !== 'create') return assign(change);

  return makeOnce(
    `speaker ${JSON.stringify([id, change])}`,
    () => callApi(path, { body: change, parse: readSpeakers }),
    // After a lost response, assigns the new person instead of creating another.
    async () => {
      const { people } = await fetchMeetingPeople({ q: assignment.display_name, meetingId: id });
      const newPerson = people.find(
        (person) =>
          person.appearsInCurrentMeeting &&
          person.displayName === assignment.display_name &&
          person.primaryEmail === assignment.primary_email,
      );
      return (
        newPerson &&
        assign({ ...change, person_assignment: { mode: 'existing', cluster_key: newPerson.clusterKey } })
      );
    },
  );
}

export const resetSpeakerLabel = (id: string, speaker_key: string) =>
  makeSure(() =>
    callApi(apiPath`meetings/${id}/speakers`, {
      method: 'DELETE',
      body: { speaker_key },
      parse: readSpeakers,
    }),
  );
