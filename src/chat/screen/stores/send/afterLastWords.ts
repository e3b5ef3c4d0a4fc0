import { lastWords } from '@/chat/composer/dictation/data/dictation';
import type { ChatSession } from '../chatSession';

/**
 * For whoever acts on what the composer holds: the user may still be speaking into it. Waiting for the end of that
 * looks like the preparation of a send, and is stopped like one; the words then stay in the field.
 */
export async function afterLastWords(chat: ChatSession, act: () => unknown) {
  const words = lastWords();
  if (!words) return act();
  if (chat.preparation.isActive()) return;

  let isWanted = true;
  const drop = () => {
    isWanted = false;
  };
  const preparation = chat.preparation.begin(0, { onStop: drop, onLeave: drop });
  const haveCome = await words;
  preparation.finish(haveCome ? 'success' : 'error');
  if (haveCome && isWanted) await act();
}
