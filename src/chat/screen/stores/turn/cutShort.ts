import type { ChatScreenTexts } from '@/i18n/chatScreen.copy';
import { asText, lookUp } from '@/services/parse';
import type { HarnessFrame } from '@/turns/data/turnTypes';
import { chatText } from '../chatAlerts';

/** The messages for runs that ended before their reply was complete, by the run's reason. */
const REASONS: Record<string, keyof ChatScreenTexts> = {
  timeout: 'stream.outOfTime',
  cancelled: 'stream.stopped',
  failed: 'stream.unfinished',
  error: 'stream.unfinished',
  budget_exhausted: 'stream.unfinished',
  rejected: 'stream.unfinished',
  empty: 'stream.unfinished',
  continued: 'stream.unfinished',
};

/** Returns the message for a run's reason, or undefined if the reply is complete. */
export function whyCutShort(reason: string | null) {
  const key = lookUp(REASONS, reason);
  return key && chatText(key);
}

/** Reads the reason from a run's last frame. Returns null for other frames. */
export function reasonOf({ type, reason }: HarnessFrame) {
  if (type === 'timeout') return type;
  return type === 'done' ? asText(reason) : null;
}
