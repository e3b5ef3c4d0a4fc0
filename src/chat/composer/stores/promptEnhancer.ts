import { textToSend } from '@/chat/composer/data/draft';
import type { ChatDraftStore } from '@/chat/composer/stores/chatDraft';
import { containsPasted } from '@/chat/messages/data/othersTexts';
import { rememberPasted } from '@/chat/messages/data/pastedTexts';
import { throwResponseError } from '@/services/apiErrors';
import { fetchAsUser } from '@/services/fetchAsUser';
import { apiPath, withRequestDeadline } from '@/services/requests';

const ENHANCE_DEADLINE_MS = 60_000;

type EnhanceRequest = { prompt: string; conversationContext?: string };

/** Returns the rewritten prompt, which is never empty. `onDelta` receives the whole text so far. */
function enhancePromptStream(body: EnhanceRequest, onDelta: (text: string) => void, cancel: AbortSignal) {
  async function read(signal: AbortSignal) {
    const response = await fetchAsUser(apiPath`chat/enhance-prompt`, {
      changesNothing: true,
      streams: true,
      body,
      signal,
    });
    if (response.status !== 200) return throwResponseError(response);

    const reader = response.body?.getReader();
    const decoder = new TextDecoder();
    // Without a reader, the whole text arrives at once.
    let text = reader ? '' : await response.text();
    for (let piece = await reader?.read(); piece && !piece.done; piece = await reader?.read()) {
      text += decoder.decode(piece.value, { stream: true });
      if (text && !signal.aborted) onDelta(text);
    }
    if (!text.trim()) throw new Error('No enhancement was returned.');
    return text.trim();
  }
  return withRequestDeadline(read, ENHANCE_DEADLINE_MS, cancel);
}

/**
 * Shows the service's rewrite of the draft as it arrives. Returns false if that fails, but not if the user cancels it.
 */
export async function enhancePrompt(draft: ChatDraftStore, conversationContext?: string) {
  const prompt = textToSend(draft.snapshot()).trim();
  if (!prompt || draft.rewriteStatus() === 'running') return true;
  const hadRewrite = draft.rewriteStatus() === 'done';
  const request = new AbortController();
  const isDone = true;
  const show = draft.beginRewrite(request);
  try {
    const rewrite = await enhancePromptStream({ prompt, conversationContext }, show, request.signal);
    // The rewrite still says what the pasted text wants.
    if (containsPasted(prompt)) rememberPasted(rewrite);
    show(rewrite, isDone);
  } catch (error) {
    if (request.signal.aborted) return true;
    console.warn('[PromptEnhancer] enhancement failed', error);
    // If the prompt was a rewrite already, show it as one again, so that it can still be undone.
    if (hadRewrite) show(prompt, isDone);
    else draft.endRewrite();
    return false;
  }
  return true;
}
