import { asAnyText, asNumber, lookUp } from '@/services/parse';
import type { LiveTurn } from '@/voice/engine/liveTurns';

/** A pause of this length ends an utterance. */
export const UTTERANCE_GAP_MS = 1200;
/** After a typed text, a shorter pause already separates the model's new reply from the old one. */
const GAP_AFTER_TYPED_TEXT_MS = 300;

/** A piece of what was said, such as " how are". Times are in milliseconds since the session began. */
export type TranscriptFragment = {
  eventId: string;
  role: LiveTurn['role'];
  delta: string;
  startMs: number;
  endMs: number;
};

const SPEAKERS: Record<string, LiveTurn['role']> = {
  'session.input_transcript.delta': 'user',
  'session.output_transcript.delta': 'model',
};

/** Ignores events that aren't valid transcripts, or that are in the list already. */
export function appendFragment(
  fragments: TranscriptFragment[],
  event: Record<string, unknown>,
): TranscriptFragment[] {
  const role = lookUp(SPEAKERS, asAnyText(event.type));
  const [eventId, delta] = [event.event_id, event.delta].map(asAnyText);
  const startMs = asNumber(event.start_ms) ?? -1;
  const endMs = asNumber(event.end_ms) ?? -1;
  if (!role || eventId === undefined || delta === undefined || startMs < 0 || endMs < startMs)
    return fragments;
  return fragments.some((known) => known.eventId === eventId)
    ? fragments
    : [...fragments, { eventId, role, delta, startMs, endMs }];
}

/**
 * A turn has the id of the fragment that arrived first, so that its row keeps its key. `typedAt`: the times of typed
 * texts.
 */
export function transcriptTurns(
  fragments: TranscriptFragment[],
  startedAt: number,
  typedAt: number[],
): LiveTurn[] {
  const turns: LiveTurn[] = [];
  const latestTurns = new Map<LiveTurn['role'], { turn: LiveTurn; arrival: number }>();
  const inSpokenOrder = [...fragments.entries()].sort(([, one], [, other]) => one.startMs - other.startMs);

  for (const [arrival, { eventId, role, delta, startMs, endMs }] of inSpokenOrder) {
    const timestamp = startedAt + startMs;
    const lastTurn = latestTurns.get(role);
    const isAfterTypedText = typedAt.some(
      (at) => lastTurn && at >= lastTurn.turn.timestamp && at <= timestamp,
    );
    const gapMs = isAfterTypedText ? GAP_AFTER_TYPED_TEXT_MS : UTTERANCE_GAP_MS;
    if (!lastTurn || timestamp - (lastTurn.turn.timestamp + lastTurn.turn.durationMs) >= gapMs) {
      const turn = {
        id: eventId,
        role,
        transcript: delta,
        interimTranscript: '',
        isActive: false,
        timestamp,
        durationMs: endMs - startMs,
      };
      turns.push(turn);
      latestTurns.set(role, { turn, arrival });
      continue;
    }
    const { turn } = lastTurn;
    turn.transcript += delta;
    turn.durationMs = Math.max(turn.durationMs, startedAt + endMs - turn.timestamp);
    if (arrival < lastTurn.arrival) {
      turn.id = eventId;
      lastTurn.arrival = arrival;
    }
  }
  return turns;
}
