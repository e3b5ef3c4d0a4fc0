// The simulated service's meetings, with their transcripts, summaries and speakers.

import { randomUUID } from 'node:crypto';
import type { FastifyRequest } from 'fastify';
import { type Fields, readNumber } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import { oncePerService } from '../../core/service';
import { now } from '../../core/time';
import { notifications } from '../notifications';
import { type Line, sampleTranscript, summarise } from './script';

/**
 * Keeps meetings in memory and moves them through their statuses with timers. `add` only stores a
 * meeting; `transcribe`, `joinCall` or `fail` then gives `performSteps` a list of steps, which it
 * applies one at a time through `update` until the list is empty and the user is notified. A
 * meeting has at most one pending timer, and starting another list replaces what was left of the
 * old one. Requests reach a meeting through `requireMeeting`, which checks that it belongs to the
 * session's account.
 */
const newRecord = () => ({
  id: randomUUID() as string,
  title: '',
  platform: 'unknown',
  bot_status: 'pending',
  bot_status_message: null as string | null,
  scheduled_at: null as string | null,
  started_at: null as string | null,
  created_at: now(),
  updated_at: now(),
  duration_seconds: null as number | null,
  participant_count: null as number | null,
  summary: '',
  action_items: [] as string[],
  decisions: [] as string[],
  key_topics: null as string[] | null,
  meeting_insights: null as Fields | null,
  completed_action_items: null as number[] | null,
  recall_bot_id: null as string | null,
  recording_url: null as string | null,
});

/**
 * Derived from `newRecord`, which is why the nulls there are cast: without the casts those fields
 * could hold nothing but null.
 */
export type MeetingRecord = ReturnType<typeof newRecord>;

export type Person = { id: string; userId: string; name: string; email: string | null };

export type Meeting = {
  userId: string;
  record: MeetingRecord;
  lines: Line[];
  /** By the speaker's name in the transcript. */
  speakers: Map<string, { label?: string; person?: Person }>;
  timer?: NodeJS.Timeout;
  /**
   * Includes the step whose timer is running. Empty after the last step, and undefined if none was
   * ever started.
   */
  remainingSteps?: Step[];
};

export type MeetingRoute = { Params: { id: string } };

/**
 * The delay counts from the previous step, before the user's pace is applied. `change` runs when
 * the step is due, so a `now()` inside it gives that moment.
 */
type Step = [delayMs: number, change: (meeting: Meeting) => Partial<MeetingRecord>];

/**
 * Leaving out the message clears the old one: “Joining the call” disappears in the waiting room.
 */
const status = (bot_status: string, bot_status_message: string | null = null) => ({
  bot_status,
  bot_status_message,
});

export const speakersOf = ({ lines }: Meeting) => [...new Set(lines.map(({ speaker }) => speaker))];

/** As in the hosted service, the status becomes "done" before there is a summary. */
const PROCESSING: Step[] = [
  [0, () => status('processing', 'Transcribing audio')],
  [
    4000,
    (meeting) => {
      // Pasted lines are kept. This has to come before the speakers are counted, or a recording
      // would have 0 participants instead of 3.
      if (meeting.lines.length === 0) meeting.lines = sampleTranscript();
      return { ...status('done', 'Generating summary'), participant_count: speakersOf(meeting).length };
    },
  ],
  [3000, ({ lines }) => ({ ...status('done'), ...summarise(lines) })],
];

/**
 * At pace 1 these steps take 22.5 seconds. With `PROCESSING` after them, the summary is there
 * after 29.5.
 */
const JOINING_CALL: Step[] = [
  [1500, () => status('joining_call', 'Joining the call')],
  [3000, () => status('in_waiting_room')],
  [6000, () => ({ ...status('in_call_recording', 'Recording'), started_at: now() })],
  // The recording ends, and counts as 27 minutes long.
  [12_000, () => ({ duration_seconds: 1620 })],
];

/**
 * Bots record nothing: timers change a meeting's status, `joining_call` → `in_waiting_room` → `in_call_recording` →
 * `processing` → `done`. Uploaded files and pasted transcripts start with `processing`.
 */
export const meetings = oncePerService((service) => {
  const meetingsById = service.memory.createMap<Meeting>();
  const people: Person[] = [];
  // Each user's factor for all delays.
  const paces = new Map<string, number>();
  service.onNewUser(({ id }, { pace }) => paces.set(id, readNumber(pace, 1)));

  function update({ record }: Meeting, change: Partial<MeetingRecord>) {
    // Must come before the assignment, which changes the record in place.
    meetingsById.keepOldValue(record.id);
    return Object.assign(record, change, { updated_at: now() });
  }

  // Reads the title at the end, so a meeting renamed meanwhile is announced by its new name.
  function notifyOfEnd({ userId, record: { id, title, bot_status } }: Meeting) {
    const name = title ? `“${title}”` : 'your meeting';
    const details =
      bot_status === 'failed'
        ? { type: 'meeting.failed', icon: 'video-off', message: `The recording of ${name} failed` }
        : { type: 'meeting.summary.ready', icon: 'video', message: `The summary of ${name} is ready` };
    notifications(service).send(userId, {
      category: 'meetings',
      href: `/meetings?meetingId=${id}`,
      ...details,
    });
  }

  function performSteps(meeting: Meeting, steps: Step[]) {
    // Without this, a meeting that fails while recording would still go on to its next step.
    clearTimeout(meeting.timer);
    meeting.remainingSteps = steps;
    const [step, ...rest] = steps;
    if (!step) return notifyOfEnd(meeting);
    const [delayMs, change] = step;
    const performStep = () => {
      update(meeting, change(meeting));
      performSteps(meeting, rest);
    };
    // A step without delay runs before the caller continues, so `transcribe` returns with the
    // status already “processing”. A pace of 0.5 turns 4000 ms into 2000. `unref` lets the process
    // exit while a timer is pending.
    if (delayMs === 0) performStep();
    else meeting.timer = setTimeout(performStep, delayMs * (paces.get(meeting.userId) ?? 1)).unref();
  }

  function find(userId: string, id: string) {
    const meeting = meetingsById.get(id);
    // Another user's meeting gives the same error as a missing one, so an id doesn't reveal
    // whether it exists.
    if (meeting?.userId !== userId) throw new ServiceError(404, 'NOT_FOUND', 'There is no such meeting');
    return meeting;
  }

  const userIdOf = async (request: FastifyRequest) =>
    (await service.senders.requireSession(request)).account.id;

  return {
    people,
    update,
    find,
    userIdOf,
    requireMeeting: async (request: FastifyRequest<MeetingRoute>) =>
      find(await userIdOf(request), request.params.id),

    meetingsOf: (userId: string) =>
      meetingsById
        .values()
        .filter((meeting) => meeting.userId === userId)
        .sort((a, b) => b.record.created_at.localeCompare(a.record.created_at)),

    add(userId: string, values: Partial<MeetingRecord>, lines: Line[] = []): Meeting {
      const meeting = { userId, record: { ...newRecord(), ...values }, lines, speakers: new Map() };
      meetingsById.set(meeting.record.id, meeting);
      return meeting;
    },

    remove(meeting: Meeting) {
      // A step still pending would otherwise change the removed meeting and notify its owner.
      clearTimeout(meeting.timer);
      meetingsById.delete(meeting.record.id);
    },

    // Runs the remaining steps with no delays, so the summary and the notification are there on
    // return. Does nothing for a meeting that has ended or never started.
    finishNow(meeting: Meeting) {
      if (meeting.remainingSteps?.length)
        performSteps(
          meeting,
          meeting.remainingSteps.map(([, change]) => [0, change]),
        );
    },

    transcribe: (meeting: Meeting) => performSteps(meeting, PROCESSING),
    joinCall: (meeting: Meeting) => performSteps(meeting, [...JOINING_CALL, ...PROCESSING]),
    fail: (meeting: Meeting, reason: string) => performSteps(meeting, [[0, () => status('failed', reason)]]),
  };
});

const PLATFORMS = {
  zoom: /zoom\.(us|com)/i,
  google_meet: /meet\.google\.com/i,
  teams: /teams\.(microsoft|live)\.com/i,
};

/**
 * Matches the host anywhere in the link, in upper or lower case, and gives undefined for other
 * links.
 */
export const platformOf = (link: string) =>
  Object.entries(PLATFORMS).find(([, host]) => host.test(link))?.[0];
