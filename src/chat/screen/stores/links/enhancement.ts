import { showAlert } from '@/services/alerts';
import { type Stop, stopAll, watchValue } from '@/services/watchStores';
import { chatText } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { visitOf } from '../conversation/conversation';
import { type PromptEnhancer, plugIn } from './links';

const UNDO_OFFER_MS = 8000;
const CONTEXT_MESSAGES = 6;
const CONTEXT_CHARS = 600;

export function connectEnhancer(chat: ChatSession, enhancer: PromptEnhancer): Stop {
  function limitUndo(canUndo: boolean) {
    if (!canUndo) return;
    const timer = setTimeout(enhancer.dismissUndo, UNDO_OFFER_MS);
    return () => clearTimeout(timer);
  }

  function report(error: string | null) {
    if (!error) return;
    console.warn('[Home] Prompt enhancement failed:', error);
    showAlert(chatText('enhance.failedTitle'), chatText('error.generic'));
    enhancer.clearError();
  }

  return stopAll([
    plugIn(chat, 'enhancer', enhancer),
    watchValue([enhancer], () => enhancer.snapshot().canUndo, limitUndo),
    watchValue([enhancer], () => enhancer.snapshot().error, report),
    // A rewrite belongs to the conversation in which it was asked for.
    watchValue(
      [chat.conversation],
      () => visitOf(chat),
      () => stopAll([enhancer.abort, enhancer.dismissUndo]),
    ),
  ]);
}

/** Has the draft rewritten, in the light of what was said last. */
export function enhanceDraft(chat: ChatSession) {
  const { enhancer } = chat.links.snapshot();
  const prompt = chat.draft.getSnapshot().trim();
  if (!enhancer || !prompt || enhancer.snapshot().isEnhancing) return;
  const context = chat.messages
    .getMessages()
    .filter(({ role, content, isStreaming }) => role !== 'system' && !isStreaming && content.trim())
    .slice(-CONTEXT_MESSAGES)
    .map(({ role, content }) => `${role}: ${content.slice(0, CONTEXT_CHARS)}`)
    .join('\n\n');
  enhancer.enhance(prompt, context || undefined);
}

/** A change by the user: the prompt as it was before a rewrite can't come back any more. */
export function typeInComposer(chat: ChatSession, text: string) {
  chat.links.snapshot().enhancer?.dismissUndo();
  chat.draft.set(text);
}
