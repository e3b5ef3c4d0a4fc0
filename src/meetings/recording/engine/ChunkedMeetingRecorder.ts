import { MAX_SPEECH_RECORDING_SECONDS } from '@/services/device/media/speech';
import { tryLock } from '@/services/device/storage/exclusive';
import { queueKey } from '../data/chunkedQueue';
import { initChunkedMeeting } from '../data/recordingUploads';
import { ChunkQueue, type StopResult } from './ChunkQueue';
import { type ChunkCapture, type ClosedChunk, createChunkCapture } from './chunkCapture';
import { NEW_SNAPSHOT, type RecorderSnapshot } from './recorderSnapshot';

export const DEFAULT_CHUNK_MS = 240_000;

export type RecorderEvents = {
  onMetering?: (db: number) => void;
  onState?: (snapshot: RecorderSnapshot) => void;
  /**
   * Called when the user presses "Stop" in Android's notification, or Android ends the recording at its maximum
   * duration. Then call `stop`.
   */
  onUserStop?: () => void;
  /** Called after the device has slept for `ms` without recording. */
  onSlept?: (ms: number) => void;
};

type Parts = { queue: ChunkQueue; capture: ChunkCapture; unlock: () => void };

/** Records a meeting in chunks of a few minutes, and uploads each as soon as it is finished. */
export class ChunkedMeetingRecorder {
  private phase: 'new' | 'starting' | 'recording' | 'paused' | 'over' = 'new';
  private parts: Parts | null = null;
  private snapshot = NEW_SNAPSHOT;
  private stopping: Promise<StopResult> | null = null;
  private title = '';

  constructor(
    private readonly userId: string,
    private readonly events: RecorderEvents = {},
  ) {}

  rotateIfDue = () => this.parts?.capture.rotateIfDue();
  pollMetering = () => this.parts?.capture.pollMetering();
  noticeSleep = () => this.parts?.capture.noticeSleep();

  /** Call this when the connection is back, or the user has signed in again. */
  retryNow = () => this.parts?.queue.retryNow();

  hasUnsentAudio = () => this.parts?.queue.hasUnsentAudio() ?? false;

  rename(title: string) {
    this.title = title;
    this.parts?.queue.rename(title);
  }

  private report = (change: Partial<RecorderSnapshot>) => {
    this.snapshot = { ...this.snapshot, ...change };
    this.events.onState?.(this.snapshot);
  };

  /** Without this method, TypeScript would assume that the phase can't change during an `await`. */
  private isIn = (...phases: ChunkedMeetingRecorder['phase'][]) => phases.includes(this.phase);

  /** If this rejects, the caller has to call `cancel`. */
  async start({
    title,
    projectId,
    chunkMs = DEFAULT_CHUNK_MS,
  }: {
    title: string;
    projectId?: string;
    chunkMs?: number;
  }) {
    if (!this.isIn('new')) throw new Error('Recorder already started');
    this.phase = 'starting';
    this.title = title;
    const { userId } = this;
    const { chunkedSessionId, ...meeting } = await initChunkedMeeting(userId, { title, projectId });

    // Keeps other tabs from recovering this recording while it runs.
    const unlock = (await tryLock(queueKey(chunkedSessionId))) ?? (() => {});
    const recording = {
      userId,
      ...meeting,
      chunkedSessionId,
      title: this.title,
      recordingStartedAt: new Date().toISOString(),
    };
    // `ChunkedQueueState` explains these fields.
    const emptyQueue = {
      announced: null,
      unanswered: null,
      running: [],
      spent: [],
      cumulativeMs: 0,
      nextChunkIndex: 0,
      lostChunks: 0,
      parked: [],
      pending: [],
      deferred: [],
      stopRequested: false,
    };
    const queue = new ChunkQueue({ ...recording, ...emptyQueue }, this.report);
    const capture = createChunkCapture({
      chunkMs,
      longestMs: MAX_SPEECH_RECORDING_SECONDS * 1000,
      onOpened: (uri) => queue.addRunning(uri),
      onMetering: (db) => this.events.onMetering?.(db),
      onClosed: (chunk) => this.queueChunk(queue, chunk),
      onSoundLost: (soundLostAt) => this.report({ soundLostAt }),
      onUserStop: () => this.events.onUserStop?.(),
      onSlept: (ms) => this.events.onSlept?.(ms),
    });
    this.parts = { queue, capture, unlock };

    if (this.isIn('starting')) await queue.persist();
    if (this.isIn('starting')) await capture.start();
    if (!this.isIn('starting')) {
      // `cancel` may have been called before `this.parts` was set, so it has to end them now.
      if (!this.stopping) await this.cancel();
      throw new Error('The recording was ended before it began');
    }
    this.phase = 'recording';
    this.report({ meetingId: meeting.meetingId, isRecording: true });
    return { meetingId: meeting.meetingId };
  }

  private queueChunk(queue: ChunkQueue, chunk: ClosedChunk) {
    // A silent chunk is sent too, since the measured level may be wrong.
    if (chunk.isSilent) console.warn('[chunkedRecorder] Nothing was heard of a segment');
    // Neither is true if there were too few readings to tell.
    const isConclusive = chunk.isSilent || chunk.heardAudio;
    if (isConclusive) this.report({ noAudioCaptured: chunk.isSilent });
    queue.add(chunk);
  }

  async pause() {
    const { parts } = this;
    if (!parts || !this.isIn('recording') || parts.capture.isBetweenChunks()) return false;
    this.phase = 'paused';
    await parts.capture.halt();
    await parts.queue.whenStored();
    if (!this.isIn('paused')) return false;
    this.report({ isRecording: false, isPaused: true });
    return true;
  }

  async resume() {
    if (!this.parts || !this.isIn('paused')) return false;
    this.phase = 'recording';
    try {
      await this.parts.capture.start();
    } catch (error) {
      console.warn('[chunkedRecorder] Failed to resume:', error);
      if (this.isIn('recording')) this.phase = 'paused';
    }
    if (!this.isIn('recording')) return false;
    this.report({ isRecording: true, isPaused: false });
    return true;
  }

  stop(): Promise<StopResult> {
    if (this.stopping) return this.stopping;
    if (!this.parts) return Promise.reject(new Error('Recorder not started'));
    const { queue, capture, unlock } = this.parts;
    this.phase = 'over';
    const lastChunk = capture.halt().then(() => this.report({ isRecording: false, isPaused: false }));
    this.stopping = queue.finish(lastChunk).finally(() => {
      this.parts = null;
      unlock();
    });
    return this.stopping;
  }

  async cancel() {
    const { parts } = this;
    this.phase = 'over';
    this.parts = null;
    await Promise.all([parts?.capture.halt(), parts?.queue.abandon()]);
    parts?.unlock();
    this.report({ meetingId: null, isRecording: false, isPaused: false, chunksPending: 0 });
  }
}
