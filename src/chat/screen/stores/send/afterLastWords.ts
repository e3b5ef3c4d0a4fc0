import { lastWords } from '@/chat/composer/dictation/data/dictation';
import type { ChatSession } from '../chatSession';

/**
 * For whoever acts on what the composer holds: the user may still be speaking into it, and what they have just put in
 * may still be read. Waiting for the end of that looks like the preparation of a send, and is stopped like one; the
 * words then stay in the field.
 */
export async function afterLastWords(
  chat: ChatSession,
  act: () => unknown,
  reading: Promise<unknown>[] = [],
) {
  const words = lastWords();
  if (!words && reading.length === 0) return act();
  if (chat.preparation.isActive()) return;

  const written = chat.draft.text();
  let isWanted = true;
  const drop = () => {
    isWanted = false;
  };
  const preparation = chat.preparation.begin(0, { onStop: drop, onLeave: drop });
  const haveCome = (await Promise.all([words ?? true, ...reading])).every(Boolean);
  preparation.finish(haveCome ? 'success' : 'error');
  if (!haveCome || !isWanted) return;

  // The field is locked for last words only: what was typed behind a text that waits for a file is the next message.
  const now = chat.draft.text();
  const next = !words && now.startsWith(written) ? now.slice(written.length) : '';
  if (next) chat.draft.type(written);
  const acting = act();
  if (next) chat.draft.type(chat.draft.text() + next);
  await acting;
}
