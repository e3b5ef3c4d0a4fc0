// Scrolls the transcript of a call, so that the words that are being spoken stay visible.

/** `length` is in characters. */
type TextLine = { length: number; y: number; height: number };

export const MODEL_LINE_HEIGHT = 29;
const LOOKAHEAD = 2 * MODEL_LINE_HEIGHT;
const FOLLOW_TOLERANCE = 32;
const AUTO_SCROLL_MS = 360;

type Heights = { contentHeight: number; viewportHeight: number };

function spokenCharOffset(textLength: number, playedMs: number, queuedMs: number) {
  const total = playedMs + queuedMs;
  return total > 0 ? Math.round(textLength * Math.min(1, Math.max(0, playedMs / total))) : 0;
}

/** An offset at the very end of a line belongs to that line. */
function lineIndexForCharOffset(lines: readonly TextLine[], offset: number) {
  let end = 0;
  const index = lines.findIndex(({ length }) => {
    end += length;
    return end >= offset;
  });
  return index < 0 ? Math.max(0, lines.length - 1) : index;
}

/** Browsers don't tell where a text wraps, so this assumes lines of equal length. */
function estimateLines(textLength: number, contentHeight: number): TextLine[] {
  const count = Math.max(1, Math.round(contentHeight / MODEL_LINE_HEIGHT));
  const height = contentHeight / count;
  return Array.from({ length: count }, (_, index) => ({
    length: textLength / count,
    y: index * height,
    height,
  }));
}

const followSpokenTailY = ({ contentHeight, viewportHeight }: Heights) =>
  viewportHeight > 0 ? Math.max(0, contentHeight - viewportHeight) : 0;

/** Returns the scroll offset that shows the spoken line and two more below it. */
function spokenFollowY(line: Omit<TextLine, 'length'> | undefined, heights: Heights) {
  const { y = 0, height = MODEL_LINE_HEIGHT } = line ?? {};
  return Math.min(followSpokenTailY(heights), Math.max(0, y + height + LOOKAHEAD - heights.viewportHeight));
}

const isPinnedToFollowY = (offset: number, target: number) => Math.abs(offset - target) <= FOLLOW_TOLERANCE;

/**
 * Scrolls the text of one turn: the model's to the spoken line, the user's to the newest words. Pauses while the user
 * has scrolled away.
 */
export function createSpokenFollower(role: 'user' | 'model', scrollTo: (y: number) => void) {
  const measured = {
    viewportHeight: 0,
    contentHeight: 0,
    textLength: 0,
    lines: null as TextLine[] | null,
    playedMs: 0,
    queuedMs: 0,
  };
  let isFollowing = true;
  let target = 0;
  let autoScrollEndsAt = 0;
  /** The latest scroll offset that `detectUserScroll` hasn't handled. */
  let scrolledTo: number | null = null;

  function wantedOffset() {
    if (role === 'user') return followSpokenTailY(measured);
    const lines = measured.lines ?? estimateLines(measured.textLength, measured.contentHeight);
    const spoken = spokenCharOffset(measured.textLength, measured.playedMs, measured.queuedMs);
    return spokenFollowY(lines[lineIndexForCharOffset(lines, spoken)], measured);
  }

  function detectUserScroll() {
    // Events of an automatic scroll look like the user's, so this waits for its end.
    if (scrolledTo === null || Date.now() <= autoScrollEndsAt) return;
    const offset = scrolledTo;
    scrolledTo = null;
    // Follows the voice again when the user returns to where automatic scrolling stopped, or to the spoken line.
    isFollowing = [target, wantedOffset()].some((followed) => isPinnedToFollowY(offset, followed));
  }

  return {
    noteScroll(offset: number) {
      scrolledTo = offset;
    },
    update(changes: Partial<typeof measured>) {
      detectUserScroll();
      Object.assign(measured, changes);
      // While the model speaks, this is called every 100 ms. Scrolling each time would undo the user's own scrolling.
      if (!isFollowing || wantedOffset() === target) return;
      target = wantedOffset();
      autoScrollEndsAt = Date.now() + AUTO_SCROLL_MS;
      requestAnimationFrame(() => scrollTo(target));
    },
  };
}

/** Returns a time as "12:05 am", in every language. */
export function formatClock(time: Date | number) {
  const date = new Date(time);
  if (Number.isNaN(date.getTime())) return '';
  const hours = date.getHours();
  return `${hours % 12 || 12}:${String(date.getMinutes()).padStart(2, '0')} ${hours < 12 ? 'am' : 'pm'}`;
}
