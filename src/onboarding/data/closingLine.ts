import { wait } from '@/services/timing';

const LONGEST_MS = 7000;
const START_WITHIN_MS = 1000;
const LOOK_EVERY_MS = 150;

/** Lets the model say its last words, if it has any. Fails once `signal` is cancelled. */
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
