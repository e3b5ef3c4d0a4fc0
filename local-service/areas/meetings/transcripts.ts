// Simulates the routes for a meeting's transcript and the people assigned to its speakers.

import { randomUUID } from 'node:crypto';
import { type Fields, readFields, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import {
  type Meeting,
  type MeetingRoute,
  meetings,
  type Person,
  speakersOf,
} from '../../records/meetings/meetings';

/**
 * Query values arrive as text, so the handlers convert them with `Number` and supply defaults
 * themselves.
 */
type TranscriptRoute = MeetingRoute & { Querystring: { limit?: string; offset?: string } };
type PeopleRoute = { Querystring: { page?: string; limit?: string; q?: string; meeting_id?: string } };

/** "Asha Verma" becomes "asha_verma". */
const keyOf = (speaker: string) => speaker.toLowerCase().replace(/\s+/g, '_');
/**
 * A person with the id "7" gets "person:7". The client sends this whole key back to assign a known
 * person, so `assignedPerson` has to compare with the same form.
 */
const clusterKeyOf = ({ id }: Person) => `person:${id}`;

/**
 * Joins the names that occur in the transcript with the `speakers` map, which holds a label and a
 * person by raw name. Both routes that change a speaker answer with this list, so it has to be
 * built after their change.
 */
const describeSpeakers = (meeting: Meeting) =>
  speakersOf(meeting).map((speaker) => {
    // A speaker may have no entry in the map. The empty object then leaves both values undefined,
    // so the raw name is shown and the person fields are null.
    const { label, person } = meeting.speakers.get(speaker) ?? {};
    return {
      speaker_key: keyOf(speaker),
      display_name: label ?? speaker,
      raw_speaker_name: speaker,
      segment_count: meeting.lines.filter((line) => line.speaker === speaker).length,
      participant_id: null,
      person_id: person?.id ?? null,
      person_display_name: person?.name ?? null,
      person_primary_email: person?.email ?? null,
      person_cluster_key: person ? clusterKeyOf(person) : null,
    };
  });

/**
 * Keys are not stored. The raw name is found by computing the key of each speaker again, so
 * "asha_verma" leads back to "Asha Verma". A key that is missing or isn't text equals none of them
 * and ends in a 404.
 */
function requireSpeaker(meeting: Meeting, key: unknown) {
  const speaker = speakersOf(meeting).find((name) => keyOf(name) === key);
  if (!speaker) throw new ServiceError(404, 'SPEAKER_NOT_FOUND', 'There is no such speaker');
  return speaker;
}

const transcripts: Area = (app, service) => {
  const store = meetings(service);
  const { requireMeeting, people } = store;

  // Turns the assignment in a request into the person to store. The mode "none" gives undefined,
  // which clears the person, and "create" adds a new person for this user. With another mode or
  // none at all, `cluster_key` has to name a known person.
  function assignedPerson(userId: string, assignment: Fields): Person | undefined {
    if (assignment.mode === 'none') return undefined;
    if (assignment.mode === 'create') {
      // An empty address becomes null, so that the person counts as having no email address.
      const email = readText(assignment.primary_email) || null;
      const person = { id: randomUUID(), userId, name: readText(assignment.display_name), email };
      people.push(person);
      return person;
    }
    // The owner is compared as well, so the key of another user's person gets the same 404 as an
    // unknown key.
    const known = people.find((one) => one.userId === userId && clusterKeyOf(one) === assignment.cluster_key);
    if (!known) throw new ServiceError(404, 'PERSON_NOT_FOUND', 'There is no such person');
    return known;
  }

  app.get<TranscriptRoute>('/api/meetings/:id/transcript', async (request) => {
    const { record, lines, speakers } = await requireMeeting(request);
    // A missing or unreadable offset becomes NaN and then 0.
    const offset = Number(request.query.offset) || 0;
    // A page has at most 100 lines: offset 150 with limit 500 ends at 250. Without a limit, it has
    // 100 too.
    const end = offset + Math.min(Number(request.query.limit) || 100, 100);
    // The app calls the lines of a transcript "segments".
    const segments = lines.slice(offset, end).map(({ speaker, content, start }, position) => ({
      id: `${record.id}:${offset + position}`,
      segment_index: offset + position,
      speaker_key: keyOf(speaker),
      speaker_name: speaker,
      speaker_display_name: speakers.get(speaker)?.label ?? null,
      participant_id: null,
      content,
      start_time: start,
      // The sample transcripts have a new line every 14 seconds, after a short pause.
      end_time: start === null ? null : start + 12,
    }));
    // `end` is exclusive. With 250 lines, an end of 250 means that nothing is left.
    return { segments, has_more: end < lines.length };
  });

  // Saves a speaker's label and person together. The checks and the search for the person come
  // before the change, so a refused request leaves the speaker's entry as it was.
  app.post<MeetingRoute>('/api/meetings/:id/speakers', async (request) => {
    const meeting = await requireMeeting(request);
    const { speaker_key, display_name, person_assignment } = readFields(request.body);
    const speaker = requireSpeaker(meeting, speaker_key);
    const label = readText(display_name).trim();
    if (!label) throw new ServiceError(400, 'INVALID_NAME', 'A speaker needs a name');

    // Without an assignment in the request, the present person stays, so a speaker can be renamed
    // alone. Removing the person takes the mode "none".
    const person = person_assignment
      ? assignedPerson(meeting.userId, readFields(person_assignment))
      : meeting.speakers.get(speaker)?.person;
    // Replaces the whole entry, which is why `person` must have been carried over above. The map's
    // key is the raw name, not the speaker key.
    meeting.speakers.set(speaker, { label, person });
    const speakers = describeSpeakers(meeting);
    return { speaker: speakers.find((one) => one.speaker_key === speaker_key), speakers };
  });

  app.delete<MeetingRoute>('/api/meetings/:id/speakers', async (request) => {
    const meeting = await requireMeeting(request);
    // Drops the label and the person in one step, so the speaker appears under the raw name again.
    // The person stays in `people` and can be assigned anew.
    meeting.speakers.delete(requireSpeaker(meeting, readFields(request.body).speaker_key));
    return { speakers: describeSpeakers(meeting) };
  });

  app.get<PeopleRoute>('/api/meetings/people', async (request) => {
    const userId = await store.userIdOf(request);
    const { q = '', meeting_id } = request.query;
    // Pages count from 1. Page 2 with limit 20 becomes `slice(20, 40)` below.
    const [page, limit] = [Number(request.query.page) || 1, Number(request.query.limit) || 20];
    // Searches name and email address as one text, ignoring case. An empty search matches each of
    // the user's people.
    const found = people.filter(
      (one) =>
        one.userId === userId && `${one.name} ${one.email ?? ''}`.toLowerCase().includes(q.toLowerCase()),
    );

    // Counts meetings, not speakers: a person assigned to two speakers of one meeting counts once.
    // The evidence level is an index made of two yes-or-no values, so two meetings without an
    // email address give 1 + 0, which is "mixed".
    const describe = (person: Person) => {
      const attended = store
        .meetingsOf(userId)
        .filter(({ speakers }) => [...speakers.values()].some((speaker) => speaker.person?.id === person.id));
      return {
        id: person.id,
        clusterKey: clusterKeyOf(person),
        displayName: person.name,
        primaryEmail: person.email,
        meetingCount: attended.length,
        appearsInCurrentMeeting: attended.some(({ record }) => record.id === meeting_id),
        // "mixed" means either a meeting or an email address, and "strong" both.
        evidenceLevel: ['weak', 'mixed', 'strong'][Number(attended.length > 0) + Number(!!person.email)],
      };
    };
    // `total` covers all matches, not just this page. Only the people on the page are described,
    // since each description goes through all of the user's meetings.
    return { people: found.slice((page - 1) * limit, page * limit).map(describe), total: found.length };
  });
};

export default transcripts;
