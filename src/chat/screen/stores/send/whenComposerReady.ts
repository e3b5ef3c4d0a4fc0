import { finishDictations } from '@/chat/composer/dictation/data/dictation';
import type { ChatSession } from '../chatSession';

/** Files that took too long, such as a photo in iCloud on a bad connection: the user has pressed the stop button. */
const notAwaited = new WeakSet<Promise<unknown>>();

/**
 * Runs `act` once dictations have ended and files have loaded (each promise of `files` returns whether that succeeded).
 * The stop button ends the wait. The next send doesn't wait for the same files again. If the user opens another chat
 * meanwhile, `act` doesn't run, and `onLeave` is called.
 */
export async function whenComposerReady(
  chat: ChatSession,
  act: () => unknown,
  files: Promise<unknown>[] = [],
  onLeave?: () => void,
) {
  const dictations = finishDictations();
  const reading = files.filter((file) => !notAwaited.has(file));
  if (!dictations && reading.length === 0) return act();
  // A message is already waiting or being sent.
  if (chat.preparation.isActive()) return;

  const written = chat.draft.text();
  let isWanted = true;
  const stopWaiting = () => {
    isWanted = false;
  };
  function onStop() {
    stopWaiting();
    for (const file of reading) notAwaited.add(file);
  }
  const preparation = chat.preparation.begin(0, {
    onStop,
    onLeave() {
      stopWaiting();
      onLeave?.();
    },
  });
  const isComplete = (await Promise.all([dictations ?? true, ...reading])).every(Boolean);
  preparation.finish(isComplete ? 'success' : 'error');
  if (!isComplete || !isWanted) return;

  // What the user types while files load is their next message, so it is removed until `act` has taken this one (before
  // its first `await`). After a dictation, the new text belongs to this message.
  const now = chat.draft.text();
  const nextMessage = !dictations && now.startsWith(written) ? now.slice(written.length) : '';
  if (nextMessage) chat.draft.type(written);
  const acting = act();
  if (nextMessage) chat.draft.type(chat.draft.text() + nextMessage);
  await acting;
}
