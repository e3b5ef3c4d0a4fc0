import type { ChatDraftStore } from '@/chat/composer/stores/chatDraft';
import { failFromResponse } from '@/services/apiErrors';
import { createStore } from '@/services/createStore';
import { fetchAsUser } from '@/services/fetchAsUser';
import { apiPath, withRequestDeadline } from '@/services/requests';

const ENHANCE_DEADLINE_MS = 60_000;

type EnhanceRequest = { prompt: string; conversationContext?: string };

/** The rewritten prompt, never empty. `onDelta` gets all of it that has come so far. */
function enhancePromptStream(body: EnhanceRequest, onDelta: (text: string) => void, cancel: AbortSignal) {
  async function read(signal: AbortSignal) {
    const response = await fetchAsUser(apiPath`chat/enhance-prompt`, { asks: true, body, signal });
    if (response.status !== 200) return failFromResponse(response);

    const reader = response.body?.getReader();
    const decoder = new TextDecoder();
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

type Rewriting =
  | { status: 'idle' }
  | { status: 'enhancing'; typed: string; request: AbortController }
  /** For a moment the user can have their own prompt back. */
  | { status: 'done'; typed: string };

const IDLE: Rewriting = { status: 'idle' };

export type PromptEnhancer = ReturnType<typeof createPromptEnhancer>;

/**
 * Has the service rewrite the draft, and shows the rewrite in the field while it arrives. Whoever else
 * changes the field ends the rewrite, or the offer to undo it.
 */
export function createPromptEnhancer(draft: ChatDraftStore, onFailure: () => void) {
  const state = createStore(IDLE);
  let written = '';

  function write(text: string) {
    written = text;
    draft.set(text);
  }

  /** The field keeps what it shows. */
  function stop() {
    const rewriting = state.snapshot();
    state.set(IDLE);
    if (rewriting.status === 'enhancing') rewriting.request.abort();
  }

  /** An unfinished rewrite gives way to what the user had typed. */
  function takeBack() {
    const rewriting = state.snapshot();
    if (rewriting.status !== 'enhancing') return;
    stop();
    if (written !== rewriting.typed) write(rewriting.typed.trim());
  }

  draft.subscribe(() => {
    if (draft.getSnapshot() !== written) stop();
  });

  return {
    snapshot: state.snapshot,
    subscribe: state.subscribe,
    stop,
    takeBack,

    async enhance(conversationContext?: string) {
      const typed = draft.getSnapshot();
      const prompt = typed.trim();
      if (!prompt || state.snapshot().status === 'enhancing') return;
      const request = new AbortController();
      written = typed;
      state.set({ status: 'enhancing', typed, request });
      try {
        const rewrite = await enhancePromptStream({ prompt, conversationContext }, write, request.signal);
        if (request.signal.aborted) return;
        write(rewrite);
        state.set({ status: 'done', typed });
      } catch (error) {
        if (request.signal.aborted) return;
        console.warn('[PromptEnhancer] enhancement failed', error);
        takeBack();
        onFailure();
      }
    },

    undo() {
      const rewriting = state.snapshot();
      if (rewriting.status === 'done') draft.set(rewriting.typed.trim());
    },

    /** What the user has written: the field itself may hold half a rewrite. */
    readOwnText() {
      const rewriting = state.snapshot();
      return rewriting.status === 'enhancing' ? rewriting.typed : draft.getSnapshot();
    },
  };
}
