import { deleteFile } from '@/services/device/files/localFiles';
import { recorder } from '@/services/device/media/recorder';
import type { RecordedAudio, Recording } from '@/services/device/media/recorder.types';
import { createTaskQueue } from '@/services/taskQueue';
import {
  type HeardSound,
  isSilent,
  LONGEST_GAP_MS,
  normalizeMeteringDb,
  nothingHeard,
  SILENCE_DB,
  withReading,
} from '../data/heardSound';

const READ_EVERY_MS = 250;
/** Between two tries to open a microphone that is taken. */
const RETRY_EVERY_MS = 3000;
/** A browser may hold it back for as long as nobody looks at the page. */
const OPENS_WITHIN_MS = 3000;

export type ClosedSegment = RecordedAudio & {
  /** Where it was written while it was recorded. */
  writtenTo: string | null;
  isSilent: boolean;
  heardAudio: boolean;
};

type ActiveSegment = { recording: Recording; startedAt: number; sleptMs: number; heard: HeardSound };

/** The time since its start of which the recorder has nothing: the device has slept. 0 where that can't be told. */
function unrecordedMs({ recording, startedAt, sleptMs }: ActiveSegment) {
  const recordedMs = recording.recordedMs();
  return recordedMs === null ? 0 : Date.now() - startedAt - sleptMs - recordedMs;
}

/** An instant that belongs to no meeting: it began after the user had stopped. */
async function throwAway(recording: Recording) {
  const { uri } = await recording.stop();
  for (const left of new Set([uri, recording.uri])) if (left) await deleteFile(left).catch(() => {});
}

type Options = {
  segmentMs: number;
  /** All segments together. */
  longestMs: number;
  /** The next segment is being written there. */
  onOpened: (uri: string | null) => void;
  onMetering: (db: number) => void;
  onClosed: (segment: ClosedSegment) => void;
  /** Nothing has been recorded since then, though it should be. Null once it is again. */
  onSoundLost: (since: number | null) => void;
  /** The user has ended the recording outside the app. */
  onUserStop: () => void;
  /** The device has slept for so long, until now. */
  onSlept: (ms: number) => void;
};

/** Between a segment that ended by itself and the next that can be heard, somebody else may have the microphone. */
function createSoundLoss(onSoundLost: Options['onSoundLost']) {
  let lost: { since: number; triedAt: number } | null = null;
  return {
    isLost: () => lost !== null,
    isTryDue: () => lost !== null && Date.now() - lost.triedAt >= RETRY_EVERY_MS,
    /** Also after each try to get it back. */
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

export type SegmentCapture = ReturnType<typeof createSegmentCapture>;

/**
 * The microphone as a chain of segments, each of which may end by itself. Its steps take turns, so whatever
 * overlaps, none is left running.
 */
export function createSegmentCapture(options: Options) {
  const { segmentMs, longestMs, onMetering, onOpened, onClosed, onUserStop, onSlept } = options;
  const soundLoss = createSoundLoss(options.onSoundLost);
  let isWanted = false;
  let active: ActiveSegment | null = null;
  let recordedMs = 0;
  let watch: ReturnType<typeof setInterval> | undefined;
  const enqueue = createTaskQueue();
  /** In order, and beside the steps: the next segment doesn't wait for that. */
  const handOver = createTaskQueue();
  let stepsUnderWay = 0;
  let lastPollAt = Date.now();

  function inTurn(step: () => Promise<void>) {
    stepsUnderWay++;
    return enqueue(step).finally(() => stepsUnderWay--);
  }

  /** Late timers alone prove nothing: the system may hold them back while it records on. The recorder's clock tells. */
  function noticeSleep() {
    const gapMs = Date.now() - lastPollAt;
    lastPollAt = Date.now();
    if (gapMs < LONGEST_GAP_MS) return;
    if (!active) return soundLoss.isLost() ? onSlept(gapMs) : undefined;
    const missingMs = unrecordedMs(active);
    if (missingMs < LONGEST_GAP_MS) return;
    active.sleptMs += missingMs;
    onSlept(missingMs);
  }

  function pollMetering() {
    noticeSleep();
    if (active) listenTo(active);
    else if (soundLoss.isLost()) onMetering(SILENCE_DB);
  }

  function listenTo(segment: ActiveSegment) {
    const endedBy = segment.recording.endedBy();
    if (endedBy) return endedBy === 'user' ? onUserStop() : rotate({ hasEnded: true });
    soundLoss.end();
    const reading = segment.recording.readLevel();
    if (reading === null) return;
    const db = normalizeMeteringDb(reading);
    segment.heard = withReading(segment.heard, db);
    onMetering(db);
  }

  /** Opens the next segment, or tries again where the last try failed. */
  function rotateIfDue() {
    if (active && Date.now() - active.startedAt >= segmentMs) rotate({ hasEnded: false });
    if (!active && soundLoss.isTryDue() && stepsUnderWay === 0) void inTurn(() => reopen(Date.now()));
  }

  async function open() {
    if (!isWanted) return;
    const recording = await recorder.start({
      isMeteringEnabled: true,
      outlastsApp: true,
      longestMs: longestMs - recordedMs,
      onEnd: pollMetering,
    });
    if (!isWanted) return throwAway(recording);
    onOpened(recording.uri);
    active = { recording, startedAt: Date.now(), sleptMs: 0, heard: nothingHeard() };
    lastPollAt = Date.now();
    clearInterval(watch);
    watch = setInterval(() => {
      pollMetering();
      rotateIfDue();
    }, READ_EVERY_MS);
  }

  async function reopen(silentSince: number) {
    const tellOfLoss = () => isWanted && soundLoss.begin(silentSince);
    const lateness = setTimeout(tellOfLoss, OPENS_WITHIN_MS);
    try {
      await open();
    } catch (error) {
      console.warn('[chunkedRecorder] Failed to start next segment:', error);
      tellOfLoss();
    }
    clearTimeout(lateness);
  }

  /** Turns the microphone off, and tells how long it was on. The sound comes later. */
  async function close() {
    if (!active) return null;
    const { recording, heard } = active;
    const judged = { heardAudio: heard.heardAudio, isSilent: isSilent(heard) };
    active = null;
    const durationMs = await recording.end();
    recordedMs += durationMs;
    void handOver(async () => onClosed({ ...(await recording.stop()), writtenTo: recording.uri, ...judged }));
    return { durationMs };
  }

  function rotate({ hasEnded }: { hasEnded: boolean }) {
    const due = active;
    void inTurn(async () => {
      const closed = active === due ? await close() : null;
      if (!due || !closed) return;
      const endedAt = due.startedAt + closed.durationMs;
      // One that ends as soon as it has begun would end again at once.
      const isTaken = hasEnded && Date.now() - due.startedAt < RETRY_EVERY_MS;
      if (!isTaken) return reopen(endedAt);
      if (isWanted) soundLoss.begin(endedAt);
    });
  }

  return {
    pollMetering,
    noticeSleep,
    rotateIfDue,
    isBetweenSegments: () => stepsUnderWay > 0,

    /** Fails when the microphone can't be opened. */
    start() {
      isWanted = true;
      return inTurn(open);
    },

    /** When it is done, the microphone is off and every segment has been handed over. */
    halt() {
      isWanted = false;
      clearInterval(watch);
      soundLoss.end();
      return inTurn(async () => {
        await close();
        await handOver(async () => {});
      });
    },
  };
}
