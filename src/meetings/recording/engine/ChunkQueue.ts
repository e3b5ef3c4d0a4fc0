import { isPermanentMeetingsError } from '@/meetings/data/meetingsApi';
import { deleteFile, keepFile } from '@/services/device/files/localFiles';
import { mayHaveActed } from '@/services/makeOnce';
import { DeadlineError } from '@/services/requests';
import { pollUntil, wait } from '@/services/timing';
import {
  type ChunkedQueueState,
  type ChunkQueueEntry,
  clearChunkedQueue,
  queueKey,
  saveChunkedQueue,
  segmentPath,
} from '../data/chunkedQueue';
import { type ParkedRecording, parkRecording } from '../data/parkedRecordings';
import {
  finalizeChunkedMeeting,
  isChunkUploadAuthError,
  isRefusal,
  isWorkedOn,
  removeUnbegunMeeting,
  sendTitle,
  uploadAndRegisterChunk,
} from '../data/recordingUploads';
import { type RecorderSnapshot, WARNINGS } from './recorderSnapshot';
import type { ClosedSegment } from './segmentCapture';

const MAX_ATTEMPTS = 6;
const FIRST_WAIT_MS = 2000;
export const STOP_DEADLINE_MS = 30_000;
/** A service that has heard of the end may take so long to close the recording. */
const LONGEST_ENDING_MS = 30_000;

export type StopResult = {
  meetingId: string;
  /** The service lacks something, and gets it at the next try. */
  isLeft: boolean;
  /** What it lacks is sound, and not only the word of the end. */
  hasSound: boolean;
};

/** "Final": the service won't ever take it. */
type Failure = { error: unknown; isFinal: boolean };

const discard = (uri: string | null) => (uri ? deleteFile(uri).catch(() => {}) : undefined);

/** The same again would fare no better. */
function acceptRefusal(error: unknown) {
  if (!isRefusal(error)) throw error;
  console.warn('[chunkedRecorder] finalize refused:', error);
}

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

  constructor(
    private readonly state: ChunkedQueueState,
    private readonly report: (change: Partial<RecorderSnapshot>) => void = () => {},
  ) {}

  hasSound() {
    const { running, pending, deferred } = this.state;
    return running.length + pending.length + deferred.length > 0;
  }

  rename(title: string) {
    this.state.title = title;
    void this.persist();
  }

  async persist() {
    if (this.isAbandoned) return;
    const isStored = await saveChunkedQueue(this.state);
    if (this.isStored && !isStored) this.report({ errorMessage: WARNINGS.storageFull });
    this.isStored = isStored;
  }

  /** Notes the segment that has begun, which the end of the app would cut off. */
  open(uri: string | null) {
    if (uri) this.state.running.push(uri);
    void this.persist();
  }

  /** What an ended app has left there can't be played. */
  giveUp(writtenTo: string) {
    this.state.running = this.state.running.filter((uri) => uri !== writtenTo);
    void this.persist();
  }

  /** Stores the segment's entry at once, before its file is moved: a crash during the move doesn't lose it. */
  add({ uri, mimeType, durationMs, writtenTo }: Omit<ClosedSegment, 'isSilent' | 'heardAudio'>) {
    const { state } = this;
    const { meetingId, storagePrefix, nextChunkIndex: chunkIndex, cumulativeMs: startOffsetMs } = state;
    const chunk = { meetingId, storagePrefix, chunkIndex, durationMs, startOffsetMs, mimeType };
    const isWanted = uri !== null && !this.isAbandoned;
    const entry = isWanted ? { ...chunk, audioUri: uri, enqueuedAt: Date.now(), attempts: 0 } : null;
    if (entry) {
      state.pending.push(entry);
      state.nextChunkIndex++;
    }
    state.cumulativeMs += durationMs;
    // Its sound is by now in a file of its own.
    const written = writtenTo === uri ? null : writtenTo;
    if (written) state.spent.push(written);
    state.running = state.running.filter((uri) => uri !== writtenTo);
    this.filing = Promise.all([this.filing, this.persist()])
      .then(() => (entry ? this.file(entry) : discard(uri)))
      .then(() => discard(written))
      .then(() => {
        state.spent = state.spent.filter((spent) => spent !== written);
      });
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
    if (!failure) {
      this.takeBackDeferred();
      return this.report({ chunksPending: pending.length, errorMessage: null, delay: null });
    }

    const isSignedOut = isChunkUploadAuthError(failure.error);
    const attempt = `(attempt ${head.attempts})${isSignedOut ? ' [auth]' : ''}`;
    console.warn(`[chunkedRecorder] Chunk ${head.chunkIndex} upload failed ${attempt}:`, failure.error);
    const mayPass = !isSignedOut && !head.wasRefused;
    if (mayPass && head.attempts < MAX_ATTEMPTS && Date.now() < this.deadline) {
      await this.persist();
      const pause = Math.min(FIRST_WAIT_MS * 2 ** (head.attempts - 1), this.deadline - Date.now());
      return wait(pause, this.waiting.signal).catch(() => {});
    }

    deferred.push(...pending.splice(0, 1));
    await this.persist();
    const isGone = isPermanentMeetingsError(failure.error);
    const warning = isSignedOut
      ? ({ delay: 'signedOut', errorMessage: WARNINGS.signedOut } as const)
      : ({ delay: isGone ? 'gone' : 'waiting', errorMessage: WARNINGS.deferred } as const);
    this.report({ chunksPending: pending.length, ...warning });
  }

  /** One attempt. A chunk that has arrived leaves its list, the stored one too, before its file goes. */
  private async send(entry: ChunkQueueEntry, list: ChunkQueueEntry[]): Promise<Failure | null> {
    entry.attempts++;
    try {
      await uploadAndRegisterChunk(this.state.userId, entry);
    } catch (error) {
      const isRefused = isRefusal(error) || isPermanentMeetingsError(error);
      // The first refusal may be for bytes that were damaged on their way.
      const isFinal = isRefused && entry.wasRefused === true;
      entry.wasRefused = isRefused;
      return { error, isFinal };
    }
    list.splice(list.indexOf(entry), 1);
    await this.persist();
    await discard(entry.audioUri);
    this.report({ chunksUploaded: ++this.chunksUploaded });
    return null;
  }

  /** One more attempt each. What the service refuses for good is parked. */
  private async sendDeferred() {
    const { deferred } = this.state;
    if (deferred.length === 0) return;
    const failures: Failure[] = [];
    for (const entry of [...deferred]) {
      const failure = await this.send(entry, deferred);
      if (failure) failures.push(failure);
      if (failure?.isFinal) {
        const isGone = isPermanentMeetingsError(failure.error);
        await this.park([entry], isGone ? 'meeting-missing' : 'refused');
      }
    }
    if (failures.length === 0) this.report({ delay: null, errorMessage: null });
    else if (failures.some(({ error }) => isChunkUploadAuthError(error)))
      this.report({ delay: 'signedOut', errorMessage: WARNINGS.stillSignedOut });
    else this.report({ delay: 'waiting', errorMessage: WARNINGS.stillDeferred });
  }

  /** What was set aside while nothing got through. The stop has its own last attempt for that. */
  private takeBackDeferred() {
    const { pending, deferred, stopRequested } = this.state;
    if (stopRequested) return;
    for (const entry of deferred.filter(({ wasRefused }) => !wasRefused)) {
      deferred.splice(deferred.indexOf(entry), 1);
      entry.attempts = 0;
      // Behind the one that may be on its way.
      pending.push(entry);
    }
  }

  /** Tries again at once. */
  retryNow() {
    this.takeBackDeferred();
    this.cutWaitShort();
    void this.drain();
  }

  private cutWaitShort() {
    this.waiting.abort();
    this.waiting = new AbortController();
  }

  private assertNotAbandoned() {
    if (this.isAbandoned) throw new Error('Recorder state lost during stop');
  }

  /** Sends what can be sent in half a minute, and tells the service that the recording is over. */
  async finish(lastSegment = Promise.resolve()): Promise<StopResult> {
    const { state } = this;
    this.deadline = Date.now() + STOP_DEADLINE_MS;
    state.stopRequested = true;
    this.cutWaitShort();
    await Promise.all([this.persist(), lastSegment]);
    await this.filing;
    await this.drain();
    this.assertNotAbandoned();
    if (Date.now() < this.deadline) await this.sendDeferred();
    this.assertNotAbandoned();

    const outcome = await this.finalize();
    if (outcome === 'gone') await this.park([...state.deferred], 'meeting-missing');
    const hasSound = this.hasSound();
    const isLeft = outcome === 'failed' || hasSound;
    if (isLeft) await this.persist();
    else await clearChunkedQueue(queueKey(state.chunkedSessionId));
    return { meetingId: state.meetingId, isLeft, hasSound };
  }

  /** The service works with what has arrived. It is told again when that is more, since it then begins anew. */
  private async finalize(): Promise<'told' | 'gone' | 'failed'> {
    const { state } = this;
    const { userId, meetingId, nextChunkIndex, lostChunks, parked, deferred } = state;
    const coming = Math.max(nextChunkIndex - lostChunks - parked.length, 0);
    // A meeting without any audio would count as failed.
    const expectedChunks = coming - deferred.length || coming;
    try {
      if (state.neverBegan) {
        await removeUnbegunMeeting(userId, meetingId);
        return 'told';
      }
      if (expectedChunks !== state.announced) {
        if (!(await this.hasHeardOfEnd(expectedChunks))) await this.tellOfEnd(expectedChunks);
        state.announced = expectedChunks;
      }
      // It may still be typed.
      while (this.title() !== state.sentTitle) {
        const title = this.title();
        await sendTitle(userId, { ...state, title }).catch(acceptRefusal);
        state.sentTitle = title;
      }
      return 'told';
    } catch (error) {
      const isGone = isPermanentMeetingsError(error);
      const what = isGone ? `permanently rejected for meeting ${meetingId}` : 'failed';
      console.warn(`[chunkedRecorder] finalize ${what}:`, error);
      this.report({ errorMessage: isGone ? WARNINGS.meetingGone : WARNINGS.notFinalized });
      return isGone ? 'gone' : 'failed';
    }
  }

  /** Told twice, the service would begin anew: where no answer came, it is asked first. */
  private async hasHeardOfEnd(expectedChunks: number) {
    const { userId, meetingId, unanswered } = this.state;
    if (unanswered?.chunks !== expectedChunks) return false;
    const isHeard = await pollUntil(() => isWorkedOn(userId, meetingId), {
      isDone: (isWorked) => isWorked,
      intervalMs: 3000,
      timeoutMs: unanswered.mayCome ? LONGEST_ENDING_MS : 0,
    });
    return isHeard === true;
  }

  private async tellOfEnd(chunks: number) {
    const { state } = this;
    const { userId, meetingId, cumulativeMs } = state;
    // Noted first: the app may end before the answer comes.
    const unanswered = { chunks, mayCome: true };
    state.unanswered = unanswered;
    await this.persist();
    const ending = { meetingId, expectedChunks: chunks, durationSeconds: Math.round(cumulativeMs / 1000) };
    try {
      await finalizeChunkedMeeting(userId, ending).catch(acceptRefusal);
      state.unanswered = null;
    } catch (error) {
      if (isChunkUploadAuthError(error) || !mayHaveActed(error)) state.unanswered = null;
      unanswered.mayCome = error instanceof DeadlineError;
      throw error;
    }
  }

  /** An emptied field changes nothing. */
  private title = () => this.state.title.trim() || this.state.sentTitle;

  /** Noted first, so that nothing is forgotten. What can't be noted stays in the queue. */
  private async park(chunks: ChunkQueueEntry[], reason: ParkedRecording['reason']) {
    const { state } = this;
    const { userId, meetingId, chunkedSessionId, recordingStartedAt, cumulativeMs } = state;
    if (chunks.length === 0) return;
    const isParked = await parkRecording({
      userId,
      meetingId,
      chunkedSessionId,
      title: this.title(),
      recordingStartedAt,
      parkedAt: Date.now(),
      reason,
      totalDurationMs: cumulativeMs,
      chunks,
    });
    if (!isParked) return;
    for (const chunk of chunks) state.deferred.splice(state.deferred.indexOf(chunk), 1);
    state.parked.push(...chunks.map(({ chunkIndex }) => chunkIndex));
    await this.persist();
  }

  /**
   * Throws the audio away, and closes the meeting as an empty one: until that is heard, it shows as recording. Where no
   * segment was closed yet, the meeting goes as well.
   */
  async abandon() {
    const { userId, meetingId, chunkedSessionId, pending, deferred } = this.state;
    const neverBegan = this.state.nextChunkIndex === 0 && this.state.cumulativeMs === 0;
    this.isAbandoned = true;
    this.cutWaitShort();
    await this.filing;
    const nothing = {
      running: [],
      pending: [],
      deferred: [],
      parked: [],
      nextChunkIndex: 0,
      lostChunks: 0,
      cumulativeMs: 0,
    };
    await saveChunkedQueue({ ...this.state, ...nothing, stopRequested: true, neverBegan });
    await Promise.all([...pending, ...deferred].map(({ audioUri }) => discard(audioUri)));
    const forget = () => clearChunkedQueue(queueKey(chunkedSessionId));
    const close = neverBegan
      ? removeUnbegunMeeting(userId, meetingId)
      : finalizeChunkedMeeting(userId, { meetingId, expectedChunks: 0 });
    close.then(forget, (error) => (isPermanentMeetingsError(error) ? forget() : undefined));
  }
}
