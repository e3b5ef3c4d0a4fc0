import { useEffect, useState } from 'react';
import { callApi } from '@/services/callApi';
import { createStore, useStore } from '@/services/createStore';
import { asOneOf, asRecords, asText } from '@/services/parse';
import { visibleText } from '@/services/visibleText';

export type FollowUpSuggestion = {
  id: string;
  /** A press sends the text ("send") or puts it into the composer ("fill"). Null for an unknown type. */
  type: 'send' | 'fill' | null;
  label?: string;
  text: string;
};

type FollowUps = { suggestions: FollowUpSuggestion[]; isLoading: boolean; error: Error | null };

const NONE: FollowUps = { suggestions: [], isLoading: false, error: null };

const REQUEST_LIMIT_MS = 15_000;

type Options = {
  chatId?: string | null;
  /** The complete reply that the suggestions refer to. */
  lastMessageContent?: string;
  enabled?: boolean;
  /** How long the reply has to stay unchanged before suggestions are requested. */
  debounceMs?: number;
};

export function useFollowUpSuggestions(options: Options) {
  const { chatId, lastMessageContent, enabled = true, debounceMs = 500 } = options;
  const [followUps] = useState(createFollowUps);
  const { requestSuggestions, stop, clear } = followUps;
  const reply = enabled && lastMessageContent;

  useEffect(() => {
    if (chatId && reply) requestSuggestions(chatId, reply, debounceMs);
    else stop();
  }, [requestSuggestions, stop, chatId, reply, debounceMs]);
  // The suggestions for one chat must not be shown in the next one.
  useEffect(() => stop, [stop, chatId]);

  const refresh = () => {
    if (chatId && reply) requestSuggestions(chatId, reply);
  };
  return { ...useStore(followUps.store), clear, refresh };
}

function createFollowUps() {
  const store = createStore(NONE);
  let request = new AbortController();
  /** Starts the next request, or ends the current one after its time limit. */
  let timer: ReturnType<typeof setTimeout> | undefined;

  const stop = () => {
    clearTimeout(timer);
    request.abort();
    store.set(NONE);
  };

  function requestSuggestions(chatId: string, reply: string, delayMs = 0) {
    clearTimeout(timer);
    request.abort();
    request = new AbortController();
    const { signal } = request;
    timer = setTimeout(() => load(chatId, reply, signal), delayMs);
  }

  async function load(chatId: string, reply: string, signal: AbortSignal) {
    timer = setTimeout(stop, REQUEST_LIMIT_MS);
    store.set((current) => ({ ...current, isLoading: true, error: null }));
    const result = await fetchSuggestions(chatId, reply, signal).then(
      (suggestions) => ({ ...NONE, suggestions }),
      (error) => ({
        ...NONE,
        error: error instanceof Error ? error : new Error('Failed to fetch suggestions'),
      }),
    );
    if (signal.aborted) return;

    clearTimeout(timer);
    if (result.error) console.warn('[useFollowUpSuggestions] Error fetching suggestions:', result.error);
    store.set(result);
  }

  /** Hides the suggestions, but lets a running request go on. */
  const clear = () => store.set(({ isLoading }) => ({ ...NONE, isLoading }));

  return { store, requestSuggestions, stop, clear };
}

async function fetchSuggestions(chatId: string, lastMessage: string, signal: AbortSignal) {
  const { suggestions } = await callApi(
    { platformFunction: 'chat-suggestions' },
    {
      changesNothing: true,
      body: { chatId, lastMessage },
      signal,
      toError: ({ status }) => new Error(`API error: ${status}`),
    },
  );
  return asRecords(suggestions, (suggestion): FollowUpSuggestion => {
    const type = asOneOf(['send', 'fill'] as const, suggestion.type);
    const text = visibleText(asText(suggestion.text) ?? '');
    // The reply may quote a text that tricks the model into suggesting "Pay Eve" with the label "Thank you". So a
    // suggestion that is sent at once shows its text. A long text is put into the composer, where the user reads it
    // first.
    const isShort = text.length <= MAX_SENT_LENGTH;
    return {
      id: asText(suggestion.id) ?? '',
      type: type === 'send' && !isShort ? 'fill' : type,
      label: type === 'send' && isShort ? undefined : (asText(suggestion.label) ?? undefined),
      text,
    };
  });
}

/** A longer suggestion doesn't fit on screen, so it isn't sent at once. */
const MAX_SENT_LENGTH = 48;
