// Records a meeting with the microphone, in chunks: audio files of a few minutes. After each, `rotate` closes the
// microphone and opens it again. If another app takes the microphone, the sound counts as lost until the microphone
// opens again.

import { deleteFile } from '@/services/device/files/localFiles';
import { recorder } from '@/services/device/media/recorder';
import type { RecordedAudio, Recording } from '@/services/device/media/recorder.types';
import { createTaskQueue } from '@/services/taskQueue';
import {
  type HeardSound,
  isSilent,
  MAX_GAP_MS,
  normalizeMeteringDb,
  nothingHeard,
  SILENCE_DB,
  withReading,
} from '../data/heardSound';

const READ_EVERY_MS = 250;
/** The pause between attempts to open a microphone that another app is using. */
const RETRY_EVERY_MS = 3000;
/** If the microphone takes longer to open, the sound counts as lost. A browser may wait until its page is visible. */
const OPENS_WITHIN_MS = 3000;

export type ClosedChunk = RecordedAudio & {
  /** The recorder's first file. The finished audio, `uri`, may be in another one. */
  writtenTo: string | null;
  /** Both false if there were too few readings to tell. */
  isSilent: boolean;
  heardAudio: boolean;
};

/** The chunk that is being recorded. */
type ActiveSegment = { recording: Recording; startedAt: number; sleptMs: number; heard: HeardSound };

/** Returns how long the device has slept during this chunk, in addition to `sleptMs`. 0 if unknown. */
function unrecordedMs({ recording, startedAt, sleptMs }: ActiveSegment) {
  const recordedMs = recording.recordedMs();
  return recordedMs === null ? 0 : Date.now() - startedAt - sleptMs - recordedMs;
}

/** Deletes a recording that began just after the user had stopped. */
async function discardRecording(recording: Recording) {
  const { uri } = await recording.stop();
  for (const file of new Set([uri, recording.uri])) if (file) await deleteFile(file).catch(() => {});
}

type Options = {
  chunkMs: number;
  /** The limit for all chunks together. */
  longestMs: number;
  /** Receives the chunk's file. */
  onOpened: (uri: string | null) => void;
  onMetering: (db: number) => void;
  onClosed: (chunk: ClosedChunk) => void;
  /** Receives the time at which the microphone was lost, or null once it works again. */
  onSoundLost: (since: number | null) => void;
  onUserStop: () => void;
  onSlept: (ms: number) => void;
};

function createSoundLoss(onSoundLost: Options['onSoundLost']) {
  let lost: { since: number; triedAt: number } | null = null;
  return {
    isLost: () => lost !== null,
    isTryDue: () => lost !== null && Date.now() - lost.triedAt >= RETRY_EVERY_MS,
    /** Call this when the microphone is lost, and again after each failed attempt to get it back. */
    begin(since: number) {
      lost = { since: lost?.since ?? since, triedAt: Date.now() };
      onSoundLost(lost.since);
    },
    end() {
      if (lost) onSoundLost(null);
      lost = null;
    },
  };
}

export type ChunkCapture = ReturnType<typeof createChunkCapture>;

/** Opening and closing run one after the other, so that overlapping calls never leave the microphone open. */
export function createChunkCapture(options: Options) {
  const { chunkMs, longestMs, onMetering, onOpened, onClosed, onUserStop, onSlept } = options;
  const soundLoss = createSoundLoss(options.onSoundLost);
  let shouldRecord = false;
  let active: ActiveSegment | null = null;
  let recordedMs = 0;
  let polling: ReturnType<typeof setInterval> | undefined;
  const enqueue = createTaskQueue();
  /** Separate from `enqueue`, so that the next chunk doesn't wait for the audio of the last one. */
  const deliverInOrder = createTaskQueue();
  let runningSteps = 0;
  let lastPollAt = Date.now();

  function runInOrder(step: () => Promise<void>) {
    runningSteps++;
    return enqueue(step).finally(() => runningSteps--);
  }

  /**
   * The system may delay timers while it goes on recording. So the recorder's clock, if there is one, decides whether
   * the device has slept.
   */
  function noticeSleep() {
    const gapMs = Date.now() - lastPollAt;
    lastPollAt = Date.now();
    if (gapMs < MAX_GAP_MS) return;
    // Without a chunk, the recording is paused or has ended, unless its microphone is lost.
    if (!active) return soundLoss.isLost() ? onSlept(gapMs) : undefined;
    const missingMs = unrecordedMs(active);
    if (missingMs < MAX_GAP_MS) return;
    active.sleptMs += missingMs;
    onSlept(missingMs);
  }

  function pollMetering() {
    noticeSleep();
    if (active) listenTo(active);
    else if (soundLoss.isLost()) onMetering(SILENCE_DB);
  }

  function listenTo(chunk: ActiveSegment) {
    const endedBy = chunk.recording.endedBy();
    if (endedBy) return endedBy === 'user' ? onUserStop() : rotate({ hasEnded: true });
    soundLoss.end();
    const reading = chunk.recording.readLevel();
    if (reading === null) return;
    const db = normalizeMeteringDb(reading);
    chunk.heard = withReading(chunk.heard, db);
    onMetering(db);
  }

  function rotateIfDue() {
    if (active && Date.now() - active.startedAt >= chunkMs) rotate({ hasEnded: false });
    if (!active && soundLoss.isTryDue() && runningSteps === 0) void runInOrder(() => reopen(Date.now()));
  }

  async function open() {
    if (!shouldRecord) return;
    const recording = await recorder.start({
      isMeteringEnabled: true,
      canBeRescued: true,
      hearsLoudspeakers: true,
      longestMs: longestMs - recordedMs,
      // `pollMetering` notices that the recorder has ended, and why.
      onEnd: pollMetering,
    });
    if (!shouldRecord) return discardRecording(recording);
    onOpened(recording.uri);
    active = { recording, startedAt: Date.now(), sleptMs: 0, heard: nothingHeard() };
    lastPollAt = Date.now();
    clearInterval(polling);
    polling = setInterval(() => {
      pollMetering();
      rotateIfDue();
    }, READ_EVERY_MS);
  }

  /** If the microphone doesn't open in time, the sound counts as lost since `silentSince`. */
  async function reopen(silentSince: number) {
    const reportLoss = () => shouldRecord && soundLoss.begin(silentSince);
    const openTimeout = setTimeout(reportLoss, OPENS_WITHIN_MS);
    try {
      await open();
    } catch (error) {
      console.warn('[chunkedRecorder] Failed to start next segment:', error);
      reportLoss();
    }
    clearTimeout(openTimeout);
  }

  /** Closes the microphone, and returns how long it was open. `onClosed` gets the audio later. */
  async function close() {
    if (!active) return null;
    const { recording, heard } = active;
    const silence = { heardAudio: heard.heardAudio, isSilent: isSilent(heard) };
    active = null;
    const durationMs = await recording.end();
    recordedMs += durationMs;
    void deliverInOrder(async () =>
      onClosed({ ...(await recording.stop()), writtenTo: recording.uri, ...silence }),
    );
    return { durationMs };
  }

  /** `hasEnded`: the recorder has ended by itself. */
  function rotate({ hasEnded }: { hasEnded: boolean }) {
    const chunkToClose = active;
    void runInOrder(async () => {
      // An earlier step may already have closed the chunk.
      const closed = active === chunkToClose ? await close() : null;
      if (!chunkToClose || !closed) return;
      const endedAt = chunkToClose.startedAt + closed.durationMs;
      // If a chunk ends as soon as it has begun, another app is using the microphone, and the next chunk would end at
      // once too.
      const isMicrophoneTaken = hasEnded && Date.now() - chunkToClose.startedAt < RETRY_EVERY_MS;
      if (!isMicrophoneTaken) return reopen(endedAt);
      if (shouldRecord) soundLoss.begin(endedAt);
    });
  }

  return {
    pollMetering,
    noticeSleep,
    rotateIfDue,
    isBetweenChunks: () => runningSteps > 0,

    /** Rejects if the microphone can't be opened. */
    start() {
      shouldRecord = true;
      return runInOrder(open);
    },

    /** Resolves once the microphone is closed and `onClosed` has received every chunk. */
    halt() {
      shouldRecord = false;
      clearInterval(polling);
      soundLoss.end();
      return runInOrder(async () => {
        await close();
        // Waits for all earlier deliveries.
        await deliverInOrder(async () => {});
      });
    },
  };
}
