import { deleteFile } from '@/services/device/files/localFiles';
import { recorder } from '@/services/device/media/recorder';
import type { RecordedAudio, Recording } from '@/services/device/media/recorder.types';
import { createTaskQueue } from '@/services/taskQueue';

const SILENCE_CLAMP_DB = -150;
/** About two seconds: a shorter segment is never taken for silent. */
const MIN_READINGS = 8;
const READ_EVERY_MS = 250;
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
  rotationTimer: ReturnType<typeof setTimeout>;
  meterTimer: ReturnType<typeof setInterval>;
};

const longestGapOf = ({ longestGapMs, lastReadingAt }: ActiveSegment) =>
  Math.max(longestGapMs, Date.now() - lastReadingAt);

type Options = {
  segmentMs: number;
  onMetering: (db: number) => void;
  onClosed: (segment: ClosedSegment) => void;
  /** The microphone didn't come back after a segment. */
  onLost: (error: unknown) => void;
};

export type SegmentCapture = ReturnType<typeof createSegmentCapture>;

/** The microphone as a chain of segments. Its steps take turns, so whatever overlaps, none is left running. */
export function createSegmentCapture({ segmentMs, onMetering, onClosed, onLost }: Options) {
  let isWanted = false;
  let active: ActiveSegment | null = null;
  const enqueue = createTaskQueue();
  let stepsUnderWay = 0;

  function inTurn(step: () => Promise<void>) {
    stepsUnderWay++;
    return enqueue(step).finally(() => stepsUnderWay--);
  }

  function pollMetering() {
    const reading = active?.recording.readLevel() ?? null;
    if (!active || reading === null) return;
    const db = normalizeMeteringDb(reading);
    active.meterSamples++;
    active.longestGapMs = longestGapOf(active);
    active.lastReadingAt = Date.now();
    active.heardAudio ||= db > SILENCE_CLAMP_DB;
    onMetering(db);
  }

  async function open() {
    if (!isWanted) return;
    const recording = await recorder.start({ isMeteringEnabled: true });
    if (!isWanted) {
      // It began after the user had stopped: an instant that belongs to no meeting.
      const { uri } = await recording.stop();
      if (uri) await deleteFile(uri).catch(() => {});
      return;
    }
    active = {
      recording,
      startedAt: Date.now(),
      meterSamples: 0,
      lastReadingAt: Date.now(),
      longestGapMs: 0,
      heardAudio: false,
      rotationTimer: setTimeout(rotate, segmentMs),
      meterTimer: setInterval(pollMetering, READ_EVERY_MS),
    };
  }

  async function close(): Promise<ClosedSegment | null> {
    if (!active) return null;
    const { recording, meterSamples, heardAudio, rotationTimer, meterTimer } = active;
    const isSilent = !heardAudio && meterSamples >= MIN_READINGS && longestGapOf(active) < LONGEST_GAP_MS;
    active = null;
    clearTimeout(rotationTimer);
    clearInterval(meterTimer);
    return { ...(await recording.stop()), heardAudio, isSilent };
  }

  function rotate() {
    const due = active;
    void inTurn(async () => {
      const closed = active === due ? await close() : null;
      if (!closed) return;
      // The next one first: the microphone is off for no longer than it takes to change over.
      const opening = open().catch(onLost);
      onClosed(closed);
      await opening;
    });
  }

  return {
    pollMetering,
    isBetweenSegments: () => stepsUnderWay > 0,

    /** Fails when the microphone can't be opened. */
    start() {
      isWanted = true;
      return inTurn(open);
    },

    /** When it is done, the microphone is off and every segment has been handed over. */
    halt() {
      isWanted = false;
      return inTurn(async () => {
        const closed = await close();
        if (closed) onClosed(closed);
      });
    },

    /** For when timers are held back. */
    rotateIfDue() {
      if (active && Date.now() - active.startedAt >= segmentMs) rotate();
    },
  };
}
