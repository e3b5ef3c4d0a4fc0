import { wait } from '@/services/timing';

const LONGEST_MS = 7000;
const START_WITHIN_MS = 1000;
const LOOK_EVERY_MS = 150;

/** Waits until the model has finished its last sentence, if it says one. Rejects if `signal` is aborted. */
export async function waitForClosingLine(isSpeaking: () => boolean, signal: AbortSignal) {
  const start = Date.now();
  let wasHeard = false;
  while (Date.now() - start < LONGEST_MS) {
    wasHeard ||= isSpeaking();
    if (wasHeard ? !isSpeaking() : Date.now() - start >= START_WITHIN_MS) break;
    await wait(LOOK_EVERY_MS, signal);
  }
  await wait(LOOK_EVERY_MS, signal);
}
