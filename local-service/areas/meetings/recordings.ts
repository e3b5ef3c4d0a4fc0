// Simulates uploads of recorded meetings: complete files, and chunks while the app still records.

import { randomUUID } from 'node:crypto';
import { readFields, readNumber, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { now } from '../../core/time';
import { files, originOf, type StoredFile } from '../../records/files';
import { type Meeting, type MeetingRoute, meetings } from '../../records/meetings/meetings';

/**
 * `size` is what the app announced, to be compared later with the bytes that arrived. `meetingId`
 * may be empty, because a file can be uploaded before its meeting exists.
 */
type Upload = { userId: string; meetingId: string; file: StoredFile; size: number };
type Chunk = { id: string; index: number; path: string; durationMs: number; startOffsetMs: number };

/** If no more audio arrives for this long, the recording ends. */
const GIVE_UP_AFTER_MS = 15 * 60_000;

/**
 * A recording in chunks begins with `init`, which creates its entry. Then chunks are registered,
 * and `finalize` tells how many to expect. The last chunk and `finalize` may come in either order,
 * since both call `endRecordingOrWait`.
 */
const recordings: Area = (app, service) => {
  const store = meetings(service);
  const { requireMeeting, userIdOf } = store;
  // Finalizing an upload doesn't remove it from here, because `/local/recordings` still lists it.
  const uploads = new Map<string, Upload>();
  /** `expected` is the number of chunks, known once the app has stopped recording. */
  const chunkedRecordings = new WeakMap<Meeting, { chunks: Map<number, Chunk>; expected?: number }>();
  /** If the app has lost the response, its next request gets the same meeting. */
  const meetingsBySession = new Map<string, Meeting>();

  // Meetings that weren't created by `init` have no entry and get a 409. The result is the shared
  // entry itself, and callers change it.
  function recordingOf(meeting: Meeting) {
    const recording = chunkedRecordings.get(meeting);
    if (!recording) throw new ServiceError(409, 'NOT_A_RECORDING', 'This meeting takes no chunks');
    return recording;
  }

  // Runs when the expected chunks are there or when the waiting time is over. Whatever has arrived
  // by then is transcribed, even if chunks are missing.
  function endRecording(meeting: Meeting) {
    if (recordingOf(meeting).chunks.size > 0) store.transcribe(meeting);
    else store.fail(meeting, 'Recording produced no audio chunks.');
  }

  /** Chunks may still arrive after the app has stopped recording. */
  function endRecordingOrWait(meeting: Meeting) {
    const { chunks, expected } = recordingOf(meeting);
    // With 3 chunks expected and 2 present, the meeting waits as "uploading"; the third chunk ends
    // it. An expected number of 0 ends it at once.
    if (expected !== undefined && chunks.size >= expected) return endRecording(meeting);
    // While `expected` is unknown, the app is still recording, so the status stays as it is.
    if (expected !== undefined) store.update(meeting, { bot_status: 'uploading', bot_status_message: null });
    // Each new chunk restarts the 15 minutes. If the old timer kept running, it would end a
    // recording that is still growing.
    clearTimeout(meeting.timer);
    meeting.timer = setTimeout(() => endRecording(meeting), GIVE_UP_AFTER_MS).unref();
  }

  app.post('/api/meetings/uploads', async (request) => {
    const userId = await userIdOf(request);
    const body = readFields(request.body);
    const [meetingId, mimeType] = [readText(body.meetingId), readText(body.mimeType)];
    // Throws if the user has no such meeting.
    if (meetingId) store.find(userId, meetingId);
    if (!mimeType.startsWith('audio/'))
      throw new ServiceError(400, 'UNSUPPORTED_FILE_TYPE', 'This is no audio');

    // The file is entered before it has any content. The app then sends the bytes to the signed
    // link and finalizes the upload.
    const file = files(service).add(userId, readText(body.filename), mimeType, null, 'meeting-recordings');
    const uploadId = randomUUID();
    uploads.set(uploadId, { userId, meetingId, file, size: readNumber(body.size, 0) });
    return { uploadId, mimeType, signedUrl: await files(service).link(originOf(request), file, 'write') };
  });

  app.post<MeetingRoute>('/api/meetings/uploads/:id/finalize', async (request) => {
    const userId = await userIdOf(request);
    const upload = uploads.get(request.params.id);
    // An unknown upload and one of another user get the same answer.
    if (upload?.userId !== userId) throw new ServiceError(404, 'UPLOAD_NOT_FOUND', 'There is no such upload');
    // If nothing has arrived, the length is undefined and differs from any size, even from 0.
    if (upload.file.bytes?.length !== upload.size) {
      throw new ServiceError(422, 'INVALID_FILE', 'The file did not arrive whole');
    }
    return { storagePath: upload.file.path, mimeType: upload.file.mimeType };
  });

  app.delete('/api/meetings/uploads', async (request) => {
    const { storagePath } = readFields(request.body);
    const file = files(service).require(await userIdOf(request), readText(storagePath));
    // The file's entry stays, but without bytes it can no longer be registered as a chunk, and
    // `/local/recordings` leaves it out.
    file.bytes = null;
    return { success: true };
  });

  app.post('/api/meetings/init', async (request, reply) => {
    const userId = await userIdOf(request);
    const { title, chunked_session_id } = readFields(request.body);
    // The user's id is part of the key, so equal session ids of two users don't share a meeting.
    const key = [userId, readText(chunked_session_id)].join();
    const meeting =
      meetingsBySession.get(key) ??
      store.add(userId, {
        title: readText(title),
        platform: 'local',
        bot_status: 'recording',
        started_at: now(),
      });
    // A repeated request must skip this block, as a new map would drop the chunks received so far.
    if (!meetingsBySession.has(key)) {
      meetingsBySession.set(key, meeting);
      chunkedRecordings.set(meeting, { chunks: new Map() });
      // Starts the waiting time before the first chunk, so a recording that never sends one fails
      // after 15 minutes.
      endRecordingOrWait(meeting);
    }
    return reply
      .code(201)
      .send({ meeting: meeting.record, storage_prefix: `${userId}/${meeting.record.id}` });
  });

  app.post<MeetingRoute>('/api/meetings/:id/chunks', async (request) => {
    const meeting = await requireMeeting(request);
    const { chunks } = recordingOf(meeting);
    const body = readFields(request.body);
    // -1 marks a missing index and is refused below, while 0 is the valid first place.
    const index = readNumber(body.chunk_index, -1);
    const { path, bytes } = files(service).require(meeting.userId, readText(body.storage_path));
    if (index < 0 || !bytes)
      throw new ServiceError(400, 'INVALID_CHUNK', 'The chunk has no place or no audio');

    // The app sends a chunk again if it has lost the response.
    const storedChunk = chunks.get(index);
    // The first chunk at an index is kept, even if the repeated one names another file. The
    // waiting time isn't restarted.
    if (storedChunk) return { chunk_id: storedChunk.id };
    const [durationMs, startOffsetMs] = [
      readNumber(body.duration_ms, 0),
      readNumber(body.start_offset_ms, 0),
    ];
    const chunk = { id: randomUUID(), index, path, durationMs, startOffsetMs };
    // The chunk must be stored before the next call, which counts the chunks to decide whether the
    // recording is complete.
    chunks.set(index, chunk);
    endRecordingOrWait(meeting);
    return { chunk_id: chunk.id };
  });

  // The app has stopped recording.
  app.post<MeetingRoute>('/api/meetings/:id/finalize', async (request) => {
    const meeting = await requireMeeting(request);
    const body = readFields(request.body);
    // Set before `endRecordingOrWait`, which reads it. A missing number counts as 0, so the
    // recording ends with the chunks already there, or fails if there are none.
    recordingOf(meeting).expected = readNumber(body.expected_chunks, 0);
    // A blank title keeps the one given at the start.
    store.update(meeting, {
      title: readText(body.title).trim() || meeting.record.title,
      duration_seconds: readNumber(body.duration_seconds, 0),
    });
    endRecordingOrWait(meeting);
    return { meeting: meeting.record };
  });

  service.docs.describeTestRoute(
    'GET /local/recordings?for=',
    'which audio files and parts of recordings have arrived from the user with this id',
  );
  app.get<{ Querystring: { for?: string } }>('/local/recordings', async (request) => {
    const userId = request.query.for ?? '';
    // An upload is listed once its bytes are there, whether or not it was finalized.
    const arrived = [...uploads.values()].filter((upload) => upload.userId === userId && upload.file.bytes);
    return {
      files: arrived.map(({ meetingId, file, size }) => ({
        meetingId,
        name: file.name,
        mimeType: file.mimeType,
        size,
      })),
      meetings: store.meetingsOf(userId).map((meeting) => {
        const { id, title, bot_status: status } = meeting.record;
        // Meetings without chunks of their own, such as a joined call, are listed too, with an
        // empty array and no expected number.
        const { chunks, expected } = chunkedRecordings.get(meeting) ?? {};
        return { id, title, status, expected, chunks: [...(chunks?.values() ?? [])] };
      }),
    };
  });
};

export default recordings;
