/*
 * Streams a rewritten prompt from the service into a text field through `setValue`, and keeps the
 * progress, the error and the possibility to undo in a store. One request runs at a time, and its
 * abort signal decides whether its outcome may still touch the field or the store. The prompt is
 * remembered at the start, so that `undo` can bring it back after a success.
 */
import { currentCopy } from '@/i18n/copy';
import { getSafeErrorCopy } from '@/i18n/safeError.copy';
import { failFromResponse } from '@/services/apiErrors';
import { createStore } from '@/services/createStore';
import { fetchAsUser } from '@/services/fetchAsUser';
import { apiPath, withRequestDeadline } from '@/services/requests';
import { patch } from '@/services/watchStores';

const ENHANCE_DEADLINE_MS = 60_000;

type EnhanceRequest = { prompt: string; conversationContext?: string };

/** The rewritten prompt, never empty. `onDelta` gets all of it that has come so far. */
function enhancePromptStream(body: EnhanceRequest, onDelta: (text: string) => void, cancel: AbortSignal) {
  async function read(signal: AbortSignal) {
    const response = await fetchAsUser(apiPath`chat/enhance-prompt`, { body, signal });
    if (response.status !== 200) return failFromResponse(response);

    // Without a readable body the whole text is read at once and the loop is skipped, so `onDelta`
    // isn't called.
    const reader = response.body?.getReader();
    const decoder = new TextDecoder();
    let text = reader ? '' : await response.text();
    for (let piece = await reader?.read(); piece && !piece.done; piece = await reader?.read()) {
      // With `stream`, the decoder keeps the first bytes of a character that is split between two
      // pieces until the rest arrives.
      text += decoder.decode(piece.value, { stream: true });
      if (text && !signal.aborted) onDelta(text);
    }
    if (!text.trim()) throw new Error('No enhancement was returned.');
    return text.trim();
  }
  return withRequestDeadline(read, ENHANCE_DEADLINE_MS, cancel);
}

/** Has the service rewrite a prompt, and shows the rewrite in the field while it arrives. */
export function createPromptEnhancer(setValue: (text: string) => void) {
  const state = createStore({ isEnhancing: false, canUndo: false, error: null as string | null });
  let request: AbortController | undefined;
  let original = '';

  async function enhance(text: string, conversationContext?: string) {
    const prompt = text.trim();
    if (!prompt || state.snapshot().isEnhancing) return;
    request = new AbortController();
    // Each run keeps its own signal, because `request` belongs to the next run as soon as one
    // starts after an abort.
    const { signal } = request;
    let hasWritten = false;
    const show = (rewrite: string) => {
      hasWritten = true;
      setValue(rewrite);
    };

    original = prompt;
    state.set({ isEnhancing: true, canUndo: false, error: null });
    try {
      const rewrite = await enhancePromptStream({ prompt, conversationContext }, show, signal);
      if (signal.aborted) return;
      // The streamed text may have spaces around it, so the trimmed result is written once more.
      show(rewrite);
      patch(state, { isEnhancing: false, canUndo: true });
    } catch (error) {
      if (signal.aborted) return;
      // If nothing has arrived yet, the field still has the user's text and is left alone.
      if (hasWritten) setValue(prompt);
      console.warn('[PromptEnhancer] enhancement failed', error);
      patch(state, { isEnhancing: false, error: currentCopy(getSafeErrorCopy).description });
    }
  }

  const dismissUndo = () => patch(state, { canUndo: false });

  return {
    snapshot: state.snapshot,
    subscribe: state.subscribe,
    enhance,
    dismissUndo,
    clearError: () => patch(state, { error: null }),
    undo() {
      if (state.snapshot().canUndo) setValue(original);
      dismissUndo();
    },
    /** The field keeps what it shows. */
    abort() {
      request?.abort();
      // The aborted run returns without changing the store, so `isEnhancing` has to be reset here,
      // or `enhance` would refuse to start again.
      patch(state, { isEnhancing: false });
    },
  };
}
