import { finishDictations } from '@/chat/composer/dictation/data/dictation';
import type { ChatSession } from '../chatSession';

/**
 * Runs `act` once dictations have ended and files have loaded (each promise of `reading` returns whether that
 * succeeded). The stop button ends the wait.
 */
export async function whenComposerReady(
  chat: ChatSession,
  act: () => unknown,
  reading: Promise<unknown>[] = [],
) {
  const dictations = finishDictations();
  if (!dictations && reading.length === 0) return act();
  // A message is already waiting or being sent.
  if (chat.preparation.isActive()) return;

  const written = chat.draft.text();
  let isWanted = true;
  const stopWaiting = () => {
    isWanted = false;
  };
  const preparation = chat.preparation.begin(0, { onStop: stopWaiting, onLeave: stopWaiting });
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
