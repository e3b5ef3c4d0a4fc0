import { type MeetingRecord, type PollPhase, pollPhase } from './meeting';

export const MAX_POLL_DELAY_MS = 60_000;
/** A meeting that hasn't begun is polled from this long before its scheduled time, and once an hour until then. */
export const SCHEDULED_WAKE_WINDOW_MS = 120_000;
const LONGEST_SLEEP_MS = 3_600_000;

/**
 * The longer a phase lasts, the less often it is polled: a starting meeting every 5 seconds, and after two minutes
 * every 15.
 */
const DELAYS: Record<PollPhase, [maxTimeInPhaseMs: number, delayMs: number][]> = {
  startup: [
    [120_000, 5000],
    [300_000, 15_000],
    [600_000, 30_000],
  ],
  recording: [[600_000, 30_000]],
  processing: [
    [60_000, 5000],
    [180_000, 10_000],
    [360_000, 30_000],
  ],
};

export const phaseDelayMs = (phase: PollPhase, timeInPhaseMs: number) =>
  DELAYS[phase].find(([maxTimeInPhaseMs]) => timeInPhaseMs < maxTimeInPhaseMs)?.[1] ?? MAX_POLL_DELAY_MS;

type Polled = Pick<MeetingRecord, 'id' | 'bot_status' | 'updated_at' | 'scheduled_at'>;

/** The status of each meeting in progress, and since when. */
export type StatusSince = ReadonlyMap<string, { status: string; since: number }>;

function readTime(text: string | null) {
  const time = Date.parse(text ?? '');
  return Number.isNaN(time) ? undefined : time;
}

export function trackStatusSince(previous: StatusSince, meetings: Polled[], now: number): StatusSince {
  const inProgress = meetings.filter(({ bot_status }) => pollPhase(bot_status));
  return new Map(
    inProgress.map(({ id, bot_status: status, updated_at }) => {
      const known = previous.get(id);
      if (known?.status === status) return [id, known];
      // When the app first sees a meeting, its status may have begun earlier.
      return [id, { status, since: known ? now : Math.min(now, readTime(updated_at) ?? now) }];
    }),
  );
}

/** Returns the pause that the most urgent meeting needs, or null if none is in progress. */
export function nextPollDelayMs(meetings: Polled[], statusSince: StatusSince, now: number): number | null {
  const delays = meetings.flatMap(({ id, bot_status, scheduled_at }) => {
    const phase = pollPhase(bot_status);
    if (!phase) return [];
    const pollingStartsAt = (readTime(scheduled_at) ?? 0) - SCHEDULED_WAKE_WINDOW_MS;
    if (bot_status === 'pending' && pollingStartsAt > now)
      return Math.min(pollingStartsAt - now, LONGEST_SLEEP_MS);
    // The phase begins with the status, but not before the polling.
    return phaseDelayMs(phase, now - Math.max(statusSince.get(id)?.since ?? now, pollingStartsAt));
  });
  return delays.length > 0 ? Math.min(...delays) : null;
}
