// Adds sample meetings and people for a new user, if a test option asks for them.

import { randomUUID } from 'node:crypto';
import { readFields, readNumber } from '../../core/read';
import type { Area } from '../../core/service';
import { daysAgo } from '../../core/time';
import { type MeetingRecord, meetings } from '../../records/meetings/meetings';
import { sampleTranscript, summarise } from '../../records/meetings/script';

/**
 * The order counts: the first three speak in the sample transcripts. An entry without an email
 * address shows how the app handles a person who has none.
 */
const CREW = [
  ['Maya Lindqvist', 'maya@marrowtide.test'],
  ['Asha Verma', 'asha@harbour.test'],
  ['Tomas Berg', null],
  ['Priya Nair', 'priya@saffron.test'],
] as const;

const failed = (bot_status_message: string) => ({
  bot_status: 'failed',
  bot_status_message,
  recall_bot_id: 'bot',
});

/**
 * Ordered from the newest to the oldest. An entry without a `bot_status` becomes "done" below.
 */
const SAMPLE_MEETINGS: Partial<MeetingRecord>[] = [
  { title: 'Briefing before the weekend', platform: 'google_meet', duration_seconds: 1620 },
  { title: 'Walk along the pier with the divers', platform: 'local', duration_seconds: 754 },
  { title: 'Call with the boatyard', platform: 'zoom', ...failed('Transcription timed out') },
  { title: 'Harbour board, fourth quarter', platform: 'teams', duration_seconds: 5400 },
  { title: 'Ferry operators’ round table', platform: 'zoom', ...failed('timeout_exceeded_waiting_room') },
  { title: 'Notes from the crew evening', platform: 'paste' },
];

const pastMeetings: Area = (_app, service) => {
  const store = meetings(service);

  service.docs.describeTestUserOption(
    'meetings: {count: 45, lines: 5000, people: 25}',
    '45 past meetings, the newest with a transcript of 5000 lines, and 25 known people',
  );
  service.onNewUser(({ id: userId }, options) => {
    const wanted = readFields(options.meetings);
    // Any `meetings` option, or `workspace`, brings the six samples unless a count is given:
    // `{lines: 5000}` alone still makes six meetings. Without either option there are none.
    const count = readNumber(
      wanted.count,
      options.workspace || options.meetings ? SAMPLE_MEETINGS.length : 0,
    );
    // If there are meetings, the four people above are the default. With `people: 25`, the
    // remaining 21 are named by position, from "Deckhand 5" to "Deckhand 25".
    const crew = Array.from(
      { length: readNumber(wanted.people, count > 0 ? CREW.length : 0) },
      (_, index) => {
        const [name, email] = CREW[index] ?? [`Deckhand ${index + 1}`, null];
        return { id: randomUUID(), userId, name, email };
      },
    );
    // The list holds the people of all users, which is why each one carries a `userId`.
    store.people.push(...crew);

    for (let index = 0; index < count; index++) {
      // Past the six samples, the titles are numbered, starting with "Weekly meeting 7".
      const values = SAMPLE_MEETINGS[index] ?? {
        title: `Weekly meeting ${index + 1}`,
        platform: 'zoom',
        duration_seconds: 1800,
      };
      // Meetings lie two days apart: the first was 1 day ago, the second 3, and the 45th 89.
      const time = daysAgo(1 + index * 2);
      // `values` comes last so that the "failed" of a sample replaces the "done".
      const record = { bot_status: 'done', created_at: time, started_at: time, ...values };
      // A failed meeting gets no transcript, summary or speakers.
      if (record.bot_status !== 'done') {
        store.add(userId, record);
        continue;
      }
      // Microphone recordings ("local") don't name the speakers.
      const voices = record.platform === 'local' ? [] : crew.slice(0, 3);
      // Just the newest meeting takes the requested length; for the others, `sampleTranscript`
      // gets undefined.
      const length = index === 0 && typeof wanted.lines === 'number' ? wanted.lines : undefined;
      const lines = sampleTranscript(
        length,
        voices.map(({ name }) => name),
      );
      const meeting = store.add(userId, { ...record, ...summarise(lines), participant_count: 3 }, lines);
      // The key must be the name that was given to `sampleTranscript`, since speakers are looked
      // up by their name in the transcript. Local recordings have no voices and so get no entries.
      for (const person of voices) meeting.speakers.set(person.name, { person });
    }
  });
};

export default pastMeetings;
