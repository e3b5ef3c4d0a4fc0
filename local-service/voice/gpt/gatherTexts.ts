import type {
  CommentaryAppendEvent,
  InstructionsAppendEvent,
  ThinkingAppendEvent,
} from 'openai/resources/live/live';

export type TextEvent = InstructionsAppendEvent | ThinkingAppendEvent | CommentaryAppendEvent;

export const MAX_PIECE_BYTES = 450;
const LONGEST_CHARACTER_BYTES = 4;
const NEXT_PIECE_MS = 300;

/**
 * Joins the pieces in which the app sends a long text. The text ends with a shorter piece, before a piece of another
 * kind, or after a pause of `NEXT_PIECE_MS`.
 */
export function gatherTexts(onText: (whole: TextEvent) => void) {
  let joined: TextEvent | null = null;
  let timer: NodeJS.Timeout | undefined;

  function finish() {
    const whole = joined;
    joined = null;
    if (whole) onText(whole);
  }

  return (piece: TextEvent) => {
    clearTimeout(timer);
    if (joined?.type !== piece.type || joined.delegation_id !== piece.delegation_id) finish();
    joined = { ...piece, content: (joined?.content ?? '') + piece.content };
    if (Buffer.byteLength(piece.content) <= MAX_PIECE_BYTES - LONGEST_CHARACTER_BYTES) finish();
    else timer = setTimeout(finish, NEXT_PIECE_MS);
  };
}
