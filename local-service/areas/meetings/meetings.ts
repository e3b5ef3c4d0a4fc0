// Simulates the routes that list, change and create meetings.

import { randomUUID } from 'node:crypto';
import { type Fields, readFields, readList, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { now } from '../../core/time';
import { files } from '../../records/files';
import {
  type Meeting,
  type MeetingRoute,
  meetings,
  platformOf,
  speakersOf,
} from '../../records/meetings/meetings';
import { readPastedLines } from '../../records/meetings/script';

type PageRoute = { Querystring: { page?: string; limit?: string } };

/**
 * Three helpers create meetings from a link, a file or a pasted text. Each checks its input before
 * it calls `store.add`, so that refused input leaves no meeting in the list.
 */
const meetingArea: Area = (app, service) => {
  const store = meetings(service);
  const { requireMeeting, userIdOf, update } = store;

  // `platformOf` is called just for text that parses as a URL. Both an unreadable link and one
  // without a known platform end in the same 400. An empty title becomes "Call".
  function fromLink(userId: string, title: string, link: string) {
    const platform = URL.canParse(link) && platformOf(link);
    if (!platform) throw new ServiceError(400, 'INVALID_MEETING_URL', 'This is no link to a call');
    const meeting = store.add(userId, { title: title || 'Call', platform, recall_bot_id: randomUUID() });
    // A link with the word "locked" simulates a call that the bot can't join.
    if (link.includes('locked')) store.fail(meeting, 'bot_not_allowed');
    else store.joinCall(meeting);
    return meeting;
  }

  // The text is split into lines first, because a text that yields none must not create a meeting.
  // The lines are stored along with the meeting, before `transcribe` is called.
  function fromTranscript(userId: string, title: string, text: string) {
    const lines = readPastedLines(text);
    if (lines.length === 0) throw new ServiceError(400, 'INVALID_TRANSCRIPT', 'There is no transcript');
    const meeting = store.add(userId, { title, platform: 'paste' }, lines);
    store.transcribe(meeting);
    return meeting;
  }

  // Expects the path of a file that was uploaded earlier, such as the `storagePath` returned when
  // an upload is finalized. The duration is a fixed 270 seconds, whatever the file contains.
  function fromFile(userId: string, title: string, path: string) {
    // The result isn't used. The call comes first so that a path it rejects creates no meeting.
    files(service).require(userId, path);
    const values = {
      title,
      platform: 'local',
      started_at: now(),
      duration_seconds: 270,
      recording_url: path,
    };
    const meeting = store.add(userId, values);
    store.transcribe(meeting);
    return meeting;
  }

  // The first field present decides: a link wins over a file, and a file over a transcript. A body
  // with neither link nor file is treated as a transcript, and fails there if it yields no lines.
  function create(userId: string, body: Fields): Meeting {
    const title = readText(body.title).trim();
    if (body.meeting_url) return fromLink(userId, title, readText(body.meeting_url));
    if (body.audio_storage_path) return fromFile(userId, title, readText(body.audio_storage_path));
    return fromTranscript(userId, title, readText(body.transcript_text));
  }

  app.get<PageRoute>('/api/meetings', async (request) => {
    const all = store.meetingsOf(await userIdOf(request));
    // `||` replaces 0 and NaN as well as a missing value, so `page=abc` becomes 1 and `limit=0`
    // becomes 20.
    const [page, limit] = [Number(request.query.page) || 1, Number(request.query.limit) || 20];
    // Page 3 with a limit of 20 takes the indexes 40 to 59. A page past the end is empty, while
    // `total` still gives the full count.
    const shown = all.slice((page - 1) * limit, page * limit);
    return { meetings: shown.map(({ record }) => record), total: all.length, page, limit };
  });

  app.post('/api/meetings', async (request, reply) => {
    const { record } = create(await userIdOf(request), readFields(request.body));
    return reply.code(201).send({ meeting: record });
  });

  app.get<MeetingRoute>('/api/meetings/:id', async (request) => {
    const meeting = await requireMeeting(request);
    // The ids and the host depend on the order of `speakersOf`: the first speaker is
    // `participant-0` and the host. A speaker without a label keeps the name from the transcript.
    const participants = speakersOf(meeting).map((speaker, index) => ({
      id: `participant-${index}`,
      name: meeting.speakers.get(speaker)?.label ?? speaker,
      is_host: index === 0,
    }));
    return {
      meeting: meeting.record,
      participants,
      capabilities: { canEdit: true, canReadTranscript: true },
    };
  });

  app.get<MeetingRoute>('/api/meetings/:id/status', async (request) => {
    const { record } = await requireMeeting(request);
    return { status: record.bot_status, message: record.bot_status_message };
  });

  app.patch<MeetingRoute>('/api/meetings/:id', async (request) => {
    const meeting = await requireMeeting(request);
    const { title, completed_action_items: ticked } = readFields(request.body);
    // A blank title is ignored, so a meeting can't lose its title here. The two fields are
    // independent, and a request may change one, both or neither.
    if (readText(title).trim()) update(meeting, { title: readText(title).trim() });
    // The list replaces the earlier one instead of adding to it. An empty array is truthy, so
    // sending one unticks everything. Numbers sent as text are converted.
    if (ticked) update(meeting, { completed_action_items: readList(ticked).map(Number) });
    return { meeting: meeting.record };
  });

  app.patch<MeetingRoute>('/api/meetings/:id/summary', async (request) => ({
    meeting: update(await requireMeeting(request), { summary: readText(readFields(request.body).summary) }),
  }));

  app.delete<MeetingRoute>('/api/meetings/:id', async (request) => {
    store.remove(await requireMeeting(request));
    return { success: true };
  });

  app.post<MeetingRoute>('/api/meetings/:id/retry', async (request) => {
    const meeting = await requireMeeting(request);
    // The check keeps `transcribe` from being started again for a meeting that is done or still
    // under way.
    if (meeting.record.bot_status !== 'failed') {
      throw new ServiceError(409, 'NOT_FAILED', 'Only a meeting that failed can be tried again');
    }
    store.transcribe(meeting);
    // Read after `transcribe`, so the app gets the status as it stands then, not the earlier
    // "failed".
    return { status: meeting.record.bot_status };
  });

  service.docs.describeTestRoute(
    'POST /local/meetings/end',
    '{for: a user’s id}: ends the user’s current meetings, and finishes their transcripts at once',
  );
  app.post('/local/meetings/end', async (request) => {
    // The user comes from the body, not from a session. `finishNow` is called for each of the
    // user's meetings, whatever its status.
    for (const meeting of store.meetingsOf(readText(readFields(request.body).for))) store.finishNow(meeting);
    return {};
  });
};

export default meetingArea;
