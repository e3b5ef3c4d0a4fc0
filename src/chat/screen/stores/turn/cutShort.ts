import type { ChatScreenTexts } from '@/i18n/chatScreen.copy';
import { asText, lookUp } from '@/services/parse';
import type { HarnessFrame } from '@/turns/data/turnTypes';
import { chatText } from '../chatAlerts';

/** Runs that end in good order, though not with all that was to be said: by the reason that they give. */
const REASONS: Record<string, keyof ChatScreenTexts> = {
  timeout: 'stream.outOfTime',
  cancelled: 'stream.stopped',
  failed: 'stream.unfinished',
  error: 'stream.unfinished',
  budget_exhausted: 'stream.unfinished',
};

/** What the reply then says of itself. */
export function whyCutShort(reason: string | null) {
  const key = lookUp(REASONS, reason);
  return key && chatText(key);
}

/** The last frame of a run tells it. */
export function reasonOf({ type, reason }: HarnessFrame) {
  if (type === 'timeout') return type;
  return type === 'done' ? asText(reason) : null;
}
