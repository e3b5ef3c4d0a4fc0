import { deleteFile } from '@/services/device/files/localFiles';
import { recorder } from '@/services/device/media/recorder';
import type { RecordedAudio, Recording } from '@/services/device/media/recorder.types';
import { createTaskQueue } from '@/services/taskQueue';

const SILENCE_DB = -160;
const SILENCE_CLAMP_DB = -150;
/** About two seconds: a shorter segment is never taken for silent. */
const MIN_READINGS = 8;
const READ_EVERY_MS = 250;
/** Between two tries to open a microphone that is taken. */
const RETRY_EVERY_MS = 3000;
/** The system may hold our timers back while it records on. What nobody listened to is never taken for silent. */
const LONGEST_GAP_MS = 45_000;

/** A reading of the recorder in decibels; silence stays what it is. */
export const normalizeMeteringDb = (reading: number) =>
  Number.isFinite(reading) && reading > SILENCE_CLAMP_DB ? reading / Math.LN10 : reading;

export type ClosedSegment = RecordedAudio & { isSilent: boolean; heardAudio: boolean };

type ActiveSegment = {
  recording: Recording;
  startedAt: number;
  meterSamples: number;
  lastReadingAt: number;
  longestGapMs: number;
  heardAudio: boolean;
  sleptMs: number;
};

const longestGapOf = ({ longestGapMs, lastReadingAt }: ActiveSegment) =>
  Math.max(longestGapMs, Date.now() - lastReadingAt);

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

export type SegmentCapture = ReturnType<typeof createSegmentCapture>;

/**
 * The microphone as a chain of segments, each of which may end by itself. Its steps take turns, so whatever
 * overlaps, none is left running.
 */
export function createSegmentCapture(options: Options) {
  const { segmentMs, longestMs, onMetering, onOpened, onClosed, onSoundLost, onUserStop, onSlept } = options;
  let isWanted = false;
  let active: ActiveSegment | null = null;
  let recordedMs = 0;
  let lost: { since: number; triedAt: number } | null = null;
  let watch: ReturnType<typeof setInterval> | undefined;
  const enqueue = createTaskQueue();
  let stepsUnderWay = 0;
  let lastPollAt = Date.now();

  function inTurn(step: () => Promise<void>) {
    stepsUnderWay++;
    return enqueue(step).finally(() => stepsUnderWay--);
  }

  function loseSound(since: number) {
    lost = { since: lost?.since ?? since, triedAt: Date.now() };
    onSoundLost(lost.since);
  }

  function findSound() {
    if (lost) onSoundLost(null);
    lost = null;
  }

  /** Late timers alone prove nothing: the system may hold them back while it records on. The recorder's clock tells. */
  function noticeSleep() {
    const gapMs = Date.now() - lastPollAt;
    lastPollAt = Date.now();
    if (gapMs < LONGEST_GAP_MS) return;
    if (!active) return lost ? onSlept(gapMs) : undefined;
    const recordedMs = active.recording.recordedMs();
    if (recordedMs === null) return;
    const missingMs = Date.now() - active.startedAt - active.sleptMs - recordedMs;
    if (missingMs < LONGEST_GAP_MS) return;
    active.sleptMs += missingMs;
    onSlept(missingMs);
  }

  function pollMetering() {
    noticeSleep();
    if (!active) {
      if (lost) onMetering(SILENCE_DB);
      return;
    }
    const endedBy = active.recording.endedBy();
    if (endedBy) return endedBy === 'user' ? onUserStop() : rotate({ hasEnded: true });
    findSound();
    const reading = active.recording.readLevel();
    if (reading === null) return;
    const db = normalizeMeteringDb(reading);
    active.meterSamples++;
    active.longestGapMs = longestGapOf(active);
    active.lastReadingAt = Date.now();
    active.heardAudio ||= db > SILENCE_CLAMP_DB;
    onMetering(db);
  }

  /** Opens the next segment, or tries again where the last try failed. */
  function rotateIfDue() {
    if (active && Date.now() - active.startedAt >= segmentMs) rotate({ hasEnded: false });
    const isTryDue = !active && lost !== null && Date.now() - lost.triedAt >= RETRY_EVERY_MS;
    if (isTryDue && stepsUnderWay === 0) void inTurn(() => reopen(Date.now()));
  }

  async function open() {
    if (!isWanted) return;
    const recording = await recorder.start({
      isMeteringEnabled: true,
      outlastsApp: true,
      longestMs: longestMs - recordedMs,
      onEnd: pollMetering,
    });
    if (!isWanted) {
      // It began after the user had stopped: an instant that belongs to no meeting.
      const { uri } = await recording.stop();
      for (const left of new Set([uri, recording.uri])) if (left) await deleteFile(left).catch(() => {});
      return;
    }
    onOpened(recording.uri);
    active = {
      recording,
      startedAt: Date.now(),
      meterSamples: 0,
      lastReadingAt: Date.now(),
      longestGapMs: 0,
      heardAudio: false,
      sleptMs: 0,
    };
    lastPollAt = Date.now();
    clearInterval(watch);
    watch = setInterval(() => {
      pollMetering();
      rotateIfDue();
    }, READ_EVERY_MS);
  }

  async function reopen(silentSince: number) {
    try {
      await open();
    } catch (error) {
      console.warn('[chunkedRecorder] Failed to start next segment:', error);
      if (isWanted) loseSound(silentSince);
    }
  }

  async function close(): Promise<ClosedSegment | null> {
    if (!active) return null;
    const { recording, meterSamples, heardAudio } = active;
    const isSilent = !heardAudio && meterSamples >= MIN_READINGS && longestGapOf(active) < LONGEST_GAP_MS;
    active = null;
    const audio = await recording.stop();
    recordedMs += audio.durationMs;
    return { ...audio, heardAudio, isSilent };
  }

  function rotate({ hasEnded }: { hasEnded: boolean }) {
    const due = active;
    void inTurn(async () => {
      const closed = active === due ? await close() : null;
      if (!due || !closed) return;
      const endedAt = due.startedAt + closed.durationMs;
      // One that ends as soon as it has begun would end again at once.
      const isTaken = hasEnded && Date.now() - due.startedAt < RETRY_EVERY_MS;
      if (isTaken && isWanted) loseSound(endedAt);
      // The next one first: the microphone is off for no longer than it takes to change over.
      const opening = isTaken ? undefined : reopen(endedAt);
      onClosed(closed);
      await opening;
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
      findSound();
      return inTurn(async () => {
        const closed = await close();
        if (closed) onClosed(closed);
      });
    },
  };
}
