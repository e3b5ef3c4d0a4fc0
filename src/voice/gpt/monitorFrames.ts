import { asAnyText, asNumber, asRecord } from '@/services/parse';

export const GPT_LIVE_MAX_SECONDS = 1800;

/** What the service reports during a call. Its heartbeats are ignored. */
export type LiveMonitorFrame =
  | ReadyFrame
  /** The model needs something looked up or done. `offsetMs` counts from the session's start, as in the transcripts. */
  | { type: 'delegation'; id: string; offsetMs: number | null }
  | { type: 'notice'; message: string }
  | { type: 'error'; error: string | null }
  | { type: 'saved'; chatId: string }
  | { type: 'closed' };

/** `sdp` is the answer to the app's WebRTC offer. */
export type ReadyFrame = {
  type: 'ready';
  sessionId: string;
  sdp: string;
  maxSeconds: number;
  startedAt: number | null;
};

export function parseMonitorFrame(value: unknown): LiveMonitorFrame | null {
  const frame = asRecord(value);
  const text = (field: string) => asAnyText(frame[field]) ?? '';
  switch (frame.type) {
    case 'ready':
      if (typeof frame.sessionId !== 'string' || typeof frame.chatId !== 'string' || !text('sdp'))
        return null;
      return {
        type: 'ready',
        sessionId: frame.sessionId,
        sdp: text('sdp'),
        maxSeconds: asNumber(frame.maxSeconds) ?? GPT_LIVE_MAX_SECONDS,
        startedAt: asNumber(Date.parse(text('startedAt'))),
      };
    case 'delegation':
      return text('id') ? { type: 'delegation', id: text('id'), offsetMs: asNumber(frame.offsetMs) } : null;
    case 'notice':
      return { type: 'notice', message: text('message') };
    case 'error':
      return { type: 'error', error: text('error') || null };
    case 'saved':
      return { type: 'saved', chatId: text('chatId') };
    case 'closed':
      return { type: 'closed' };
    default:
      return null;
  }
}
