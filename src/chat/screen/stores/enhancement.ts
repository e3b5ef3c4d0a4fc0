/*
 * Rewrites the draft with the recent conversation as context, and limits how long the rewrite can
 * be undone. The rewrite itself happens in `enhancePrompt`, which works on the draft store; a
 * failure ends in an alert.
 */
import type { ChatDraftStore } from '@/chat/composer/stores/chatDraft';
import { enhancePrompt } from '@/chat/composer/stores/promptEnhancer';
import { showAlert } from '@/services/alerts';
import { isInForeground, onForegroundChange } from '@/services/device/system/foreground';
import { shorten } from '@/services/shorten';
import { debounce } from '@/services/timing';
import { type Stop, stopAll } from '@/services/watchStores';
import { chatText } from './chatAlerts';
import type { ChatSession } from './chatSession';
import { whenComposerReady } from './send/whenComposerReady';

const UNDO_OFFER_MS = 8000;
const CONTEXT_MESSAGES = 6;
const CONTEXT_CHARS = 600;

/** The service gets the latest messages as context. */
export function enhanceDraft(chat: ChatSession) {
  chat.draft.focusOnDesktop();
  return whenComposerReady(chat, () => enhance(chat));
}

async function enhance(chat: ChatSession) {
  // Filtering comes before `slice`, so system, streaming and blank messages don't use up any of
  // the six places.
  const context = chat.messages
    .getMessages()
    .filter(({ role, content, isStreaming }) => role !== 'system' && !isStreaming && content.trim())
    .slice(-CONTEXT_MESSAGES)
    .map(({ role, content }) => `${role}: ${shorten(content, CONTEXT_CHARS, '')}`)
    .join('\n\n');
  // Without usable messages the context is an empty string, which is passed as `undefined`.
  if (!(await enhancePrompt(chat.draft, context || undefined)))
    showAlert(chatText('enhance.failedTitle'), chatText('error.generic'));
}

/** Removes the option to undo a rewrite after it has been visible for a while. */
export function removeUndoLater({ endRewrite }: ChatDraftStore): Stop {
  const removeLater = debounce(endRewrite, UNDO_OFFER_MS);
  if (isInForeground()) removeLater();
  // Leaving the app cancels the countdown, and returning starts the full eight seconds again.
  // Stopping cancels a pending one, too.
  return stopAll([
    onForegroundChange((isActive) => (isActive ? removeLater() : removeLater.cancel())),
    removeLater.cancel,
  ]);
}
