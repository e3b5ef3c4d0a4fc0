import { useEffect, useState } from 'react';
import { callApi } from '@/services/callApi';
import { createStore, useStore } from '@/services/createStore';
import { asOneOf, asRecords, asText } from '@/services/parse';
import { visibleText } from '@/services/visibleText';

/** Something that the user may want to say next. */
export type FollowUpSuggestion = {
  id: string;
  /** Sent at once, or put into the composer; null for a kind that this app doesn't know. */
  type: 'send' | 'fill' | null;
  label?: string;
  text: string;
};

type FollowUps = { suggestions: FollowUpSuggestion[]; isLoading: boolean; error: Error | null };

const NONE: FollowUps = { suggestions: [], isLoading: false, error: null };

const REQUEST_LIMIT_MS = 15_000;

type Options = {
  chatId?: string | null;
  /** The finished reply that the suggestions are about. */
  lastMessageContent?: string;
  enabled?: boolean;
  /** The reply has to keep still for so long. */
  debounceMs?: number;
};

export function useFollowUpSuggestions(options: Options) {
  const { chatId, lastMessageContent, enabled = true, debounceMs = 500 } = options;
  const [followUps] = useState(createFollowUps);
  const { ask, stop, clear } = followUps;
  const reply = enabled && lastMessageContent;

  useEffect(() => {
    if (chatId && reply) ask(chatId, reply, debounceMs);
    else stop();
  }, [ask, stop, chatId, reply, debounceMs]);
  // What was found for one chat must not show in the next.
  useEffect(() => stop, [stop, chatId]);

  const refresh = () => {
    if (chatId && reply) ask(chatId, reply);
  };
  return { ...useStore(followUps.store), clear, refresh };
}

function createFollowUps() {
  const store = createStore(NONE);
  let request = new AbortController();
  /** Starts the next request, or gives the current one up. */
  let timer: ReturnType<typeof setTimeout> | undefined;

  const stop = () => {
    clearTimeout(timer);
    request.abort();
    store.set(NONE);
  };

  /** Whatever was asked before is of no use any more. */
  function ask(chatId: string, reply: string, delayMs = 0) {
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

  const clear = () => store.set(({ isLoading }) => ({ ...NONE, isLoading }));

  return { store, ask, stop, clear };
}

async function fetchSuggestions(chatId: string, lastMessage: string, signal: AbortSignal) {
  const { suggestions } = await callApi(
    { platformFunction: 'chat-suggestions' },
    {
      asks: true,
      body: { chatId, lastMessage },
      signal,
      toError: ({ status }) => new Error(`API error: ${status}`),
    },
  );
  return asRecords(suggestions, (suggestion): FollowUpSuggestion => {
    const type = asOneOf(['send', 'fill'] as const, suggestion.type);
    const text = visibleText(asText(suggestion.text) ?? '');
    // A stranger whom the reply quotes may have led to one that says "Thank you" for something else. What is sent at
    // once shows as it is; what is too long for that is read in the composer first.
    const isShort = text.length <= SHORT;
    return {
      id: asText(suggestion.id) ?? '',
      type: type === 'send' && !isShort ? 'fill' : type,
      label: type === 'send' && isShort ? undefined : (asText(suggestion.label) ?? undefined),
      text,
    };
  });
}

/** How many characters fit on two lines of a chip. */
const SHORT = 48;
