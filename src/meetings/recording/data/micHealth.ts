type NoInputOptions = {
  /** Only louder levels count as sound. */
  floorDb: number;
  afterMs: number;
  /** If the user pauses sooner than this after the start or a resume, it is too early to tell. */
  pauseMinMs: number;
  isPaused: () => boolean;
  onChange: (isFlagged: boolean) => void;
};

/** Notices within seconds that there is no sound, while the user may still see the screen. */
export function createNoInputDetector({ floorDb, afterMs, pauseMinMs, isPaused, onChange }: NoInputOptions) {
  let isFlagged = false;
  let silentSince: number | null = null;
  // The recording since its start or last resume.
  let capture: { since: number | null; hadSound: boolean } = { since: null, hadSound: false };

  function flag(next: boolean) {
    if (next === isFlagged) return;
    isFlagged = next;
    onChange(next);
  }

  function beginCapture() {
    silentSince = null;
    capture = { since: Date.now(), hadSound: false };
  }

  return {
    beginCapture,
    isFlagged: () => isFlagged,
    reset() {
      flag(false);
      beginCapture();
    },
    track(db: number) {
      if (isPaused()) return;
      if (db > floorDb) {
        capture.hadSound = true;
        silentSince = null;
        return flag(false);
      }
      silentSince ??= Date.now();
      if (Date.now() - silentSince >= afterMs) flag(true);
    },
    /** Call this on a pause. Reports a recording without sound since its start or last resume. */
    judgeOnPause() {
      silentSince = null;
      flag(!capture.hadSound && capture.since !== null && Date.now() - capture.since >= pauseMinMs);
    },
  };
}

type DeadMicOptions = {
  floorDb: number;
  afterMs: number;
  /** After this long without a reading, the time since the last one counts as silence. */
  stallMs: number;
  isPaused: () => boolean;
  onAlert: () => void;
  onClear: () => void;
};

/** Notices after minutes that there is no sound, or no reading. */
export function createDeadMicAlert({
  floorDb,
  afterMs,
  stallMs,
  isPaused,
  onAlert,
  onClear,
}: DeadMicOptions) {
  /** Null before the start and after the stop. */
  let lastReadingAt: number | null = null;
  let silentSince: number | null = null;
  let isRaised = false;

  const stalledSince = () =>
    lastReadingAt !== null && Date.now() - lastReadingAt >= stallMs ? lastReadingAt : null;

  function clear() {
    silentSince = null;
    if (!isRaised) return;
    isRaised = false;
    onClear();
  }

  function check() {
    if (lastReadingAt === null || isRaised || isPaused()) return;
    const since = silentSince ?? stalledSince();
    if (since === null || Date.now() - since < afterMs) return;
    isRaised = true;
    onAlert();
  }

  return {
    check,
    restart() {
      clear();
      lastReadingAt = Date.now();
    },
    stop() {
      clear();
      lastReadingAt = null;
    },
    track(db: number) {
      if (lastReadingAt === null || isPaused()) return;
      if (db > floorDb) clear();
      else silentSince ??= stalledSince() ?? Date.now();
      lastReadingAt = Date.now();
      check();
    },
  };
}
