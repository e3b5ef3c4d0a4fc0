import { wait } from '@/services/timing';

const MAX_WAIT_MS = 7000;
const START_WITHIN_MS = 1000;
const POLL_MS = 150;

/** Waits until the model has finished its last sentence before the workspace is built. */
export async function waitForClosingLine(isSpeaking: () => boolean, signal: AbortSignal) {
  const start = Date.now();
  let hasSpoken = false;
  while (Date.now() - start < MAX_WAIT_MS) {
    hasSpoken ||= isSpeaking();
    // Ends with the sentence, or after a second if none begins.
    if (hasSpoken ? !isSpeaking() : Date.now() - start >= START_WITHIN_MS) break;
    await wait(POLL_MS, signal);
  }
  await wait(POLL_MS, signal);
}
