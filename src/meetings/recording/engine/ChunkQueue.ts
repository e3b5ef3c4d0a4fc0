import { isPermanentMeetingsError } from '@/meetings/data/meetingsApi';
import { deleteFile, keepFile } from '@/services/device/files/localFiles';
import { wait } from '@/services/timing';
import {
  type ChunkedQueueState,
  type ChunkQueueEntry,
  clearChunkedQueue,
  queueKey,
  saveChunkedQueue,
  segmentPath,
} from '../data/chunkedQueue';
import { parkRecording } from '../data/parkedRecordings';
import {
  finalizeChunkedMeeting,
  isChunkUploadAuthError,
  uploadAndRegisterChunk,
} from '../data/recordingUploads';
import { type RecorderSnapshot, WARNINGS } from './recorderSnapshot';
import type { ClosedSegment } from './segmentCapture';

const MAX_ATTEMPTS = 6;
const FIRST_WAIT_MS = 2000;
const STOP_DEADLINE_MS = 30_000;

export type StopResult = {
  meetingId: string;
  finalized: boolean;
  /** The meeting no longer exists. */
  terminal: boolean;
  /** The service lacks something, and gets it at the next try. */
  isLeft: boolean;
};

const discard = (uri: string | null) => (uri ? deleteFile(uri).catch(() => {}) : undefined);

/** One recording's closed segments: kept on the device, sent in order, and forgotten only once they have arrived. */
export class ChunkQueue {
  private isAbandoned = false;
  private filing = Promise.resolve();
  private draining: Promise<void> | null = null;
  /** Ends the wait between two attempts. */
  private waiting = new AbortController();
  private deadline = Number.POSITIVE_INFINITY;
  private isStored = true;
  private chunksUploaded = 0;
  /** Set aside in this run: the service isn't to wait for them. */
  private readonly heldBack = new Set<ChunkQueueEntry>();

  constructor(
    private readonly state: ChunkedQueueState,
    private readonly report: (change: Partial<RecorderSnapshot>) => void = () => {},
  ) {}

  async persist() {
    if (this.isAbandoned) return;
    const isStored = await saveChunkedQueue(this.state);
    if (this.isStored && !isStored) this.report({ errorMessage: WARNINGS.storageFull });
    this.isStored = isStored;
  }

  /** Stores the segment's entry at once, before its file is moved: a crash during the move doesn't lose it. */
  add({ uri, mimeType, durationMs, isSilent }: ClosedSegment) {
    const { state } = this;
    const { meetingId, storagePrefix, nextChunkIndex: chunkIndex, cumulativeMs: startOffsetMs } = state;
    const chunk = { meetingId, storagePrefix, chunkIndex, durationMs, startOffsetMs, mimeType };
    const isWanted = uri !== null && !isSilent && !this.isAbandoned;
    const entry = isWanted ? { ...chunk, audioUri: uri, enqueuedAt: Date.now(), attempts: 0 } : null;
    if (entry) {
      state.pending.push(entry);
      state.nextChunkIndex++;
    }
    state.cumulativeMs += durationMs;
    this.filing = Promise.all([this.filing, this.persist()]).then(() =>
      entry ? this.file(entry) : discard(uri),
    );
  }

  /** Never fails. */
  whenFiled = () => this.filing;

  /** On a full disk the segment is sent from where the recorder left it. */
  private async file(entry: ChunkQueueEntry) {
    try {
      entry.audioUri = await keepFile(entry.audioUri, segmentPath(this.state.chunkedSessionId, entry));
    } catch (error) {
      console.warn('[chunkedRecorder] Failed to persist chunk file:', error);
      this.report({ errorMessage: WARNINGS.segmentNotKept(entry.chunkIndex) });
    }
    await this.persist();
    this.report({ chunksPending: this.state.pending.length });
    void this.drain();
  }

  /** One drain at a time. */
  private drain(): Promise<void> | undefined {
    const [head] = this.state.pending;
    if (head && !this.isAbandoned) {
      this.draining ??= this.sendPending(head).then(() => {
        this.draining = null;
        return this.drain();
      });
    }
    return this.draining ?? undefined;
  }

  private async sendPending(head: ChunkQueueEntry) {
    const { pending, deferred } = this.state;
    // Its file may still be on the move.
    await this.filing;
    if (this.isAbandoned) return;
    const failure = await this.send(head, pending);
    if (!failure)
      return this.report({ chunksPending: pending.length, errorMessage: null, authExpired: false });

    const isSignedOut = isChunkUploadAuthError(failure.error);
    const attempt = `(attempt ${head.attempts})${isSignedOut ? ' [auth]' : ''}`;
    console.warn(`[chunkedRecorder] Chunk ${head.chunkIndex} upload failed ${attempt}:`, failure.error);
    if (!isSignedOut && head.attempts < MAX_ATTEMPTS && Date.now() < this.deadline) {
      await this.persist();
      const pause = Math.min(FIRST_WAIT_MS * 2 ** (head.attempts - 1), this.deadline - Date.now());
      return wait(pause, this.waiting.signal).catch(() => {});
    }

    deferred.push(...pending.splice(0, 1));
    this.heldBack.add(head);
    await this.persist();
    const warning = isSignedOut
      ? { authExpired: true, errorMessage: WARNINGS.signedOut }
      : { errorMessage: WARNINGS.deferred };
    this.report({ chunksPending: pending.length, ...warning });
  }

  /** One attempt. A chunk that has arrived leaves its list, the stored one too, before its file goes. */
  private async send(entry: ChunkQueueEntry, list: ChunkQueueEntry[]): Promise<{ error: unknown } | null> {
    entry.attempts++;
    try {
      await uploadAndRegisterChunk(this.state.userId, entry);
    } catch (error) {
      return { error };
    }
    list.splice(list.indexOf(entry), 1);
    this.heldBack.delete(entry);
    await this.persist();
    await discard(entry.audioUri);
    this.report({ chunksUploaded: ++this.chunksUploaded });
    return null;
  }

  /** One more attempt each. Tells whether the service refused one for good. */
  private async sendDeferred() {
    const { deferred } = this.state;
    if (deferred.length === 0) return false;
    const errors: unknown[] = [];
    for (const entry of [...deferred]) {
      const failure = await this.send(entry, deferred);
      if (failure) errors.push(failure.error);
    }
    if (errors.length === 0) this.report({ authExpired: false, errorMessage: null });
    else if (errors.some(isChunkUploadAuthError))
      this.report({ authExpired: true, errorMessage: WARNINGS.stillSignedOut });
    else this.report({ errorMessage: WARNINGS.stillDeferred });
    return errors.some(isPermanentMeetingsError);
  }

  private cutWaitShort() {
    this.waiting.abort();
    this.waiting = new AbortController();
  }

  private assertNotAbandoned() {
    if (this.isAbandoned) throw new Error('Recorder state lost during stop');
  }

  /** Sends what can be sent in half a minute, and tells the service that the recording is over. */
  async finish(title?: string, lastSegment?: Promise<void>): Promise<StopResult> {
    const { state } = this;
    this.deadline = Date.now() + STOP_DEADLINE_MS;
    state.stopRequested = true;
    state.finalTitle = title ?? state.finalTitle ?? state.title;
    this.cutWaitShort();
    await Promise.all([this.persist(), lastSegment]);
    await this.filing;
    await this.drain();
    this.assertNotAbandoned();
    const wasRefused = Date.now() < this.deadline && (await this.sendDeferred());
    this.assertNotAbandoned();

    const outcome = await this.finalize(state.finalTitle);
    const terminal = wasRefused || outcome === 'gone';
    const isSettled =
      outcome !== 'failed' &&
      (state.deferred.length === 0 || (terminal && (await this.park(state.finalTitle))));
    if (isSettled) await clearChunkedQueue(queueKey(state.chunkedSessionId));
    else await this.persist();
    return { meetingId: state.meetingId, finalized: outcome === 'finalized', terminal, isLeft: !isSettled };
  }

  private async finalize(title: string) {
    const { userId, meetingId, nextChunkIndex, lostChunks, cumulativeMs } = this.state;
    const expectedChunks = Math.max(nextChunkIndex - this.heldBack.size - lostChunks, 0);
    try {
      await finalizeChunkedMeeting(userId, {
        meetingId,
        expectedChunks,
        durationSeconds: Math.round(cumulativeMs / 1000),
        title,
      });
      return 'finalized';
    } catch (error) {
      const isGone = isPermanentMeetingsError(error);
      const what = isGone ? `permanently rejected for meeting ${meetingId}` : 'failed';
      console.warn(`[chunkedRecorder] finalize ${what}:`, error);
      this.report({ errorMessage: isGone ? WARNINGS.meetingGone : WARNINGS.notFinalized });
      return isGone ? 'gone' : 'failed';
    }
  }

  private park(title: string) {
    const { userId, meetingId, chunkedSessionId, recordingStartedAt, cumulativeMs, deferred } = this.state;
    const recording = { userId, meetingId, chunkedSessionId, title, recordingStartedAt, chunks: deferred };
    return parkRecording({
      ...recording,
      parkedAt: Date.now(),
      reason: 'meeting-missing',
      totalDurationMs: cumulativeMs,
    });
  }

  /** Throws the audio away, and closes the meeting as an empty one: until that is heard, it shows as recording. */
  async abandon() {
    const { userId, meetingId, chunkedSessionId, pending, deferred } = this.state;
    this.isAbandoned = true;
    this.cutWaitShort();
    await this.filing;
    const nothing = { pending: [], deferred: [], nextChunkIndex: 0, lostChunks: 0, cumulativeMs: 0 };
    await saveChunkedQueue({ ...this.state, ...nothing, stopRequested: true });
    await Promise.all([...pending, ...deferred].map(({ audioUri }) => discard(audioUri)));
    const forget = () => clearChunkedQueue(queueKey(chunkedSessionId));
    finalizeChunkedMeeting(userId, { meetingId, expectedChunks: 0 }).then(forget, (error) =>
      isPermanentMeetingsError(error) ? forget() : undefined,
    );
  }
}
