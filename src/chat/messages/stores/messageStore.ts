import { useSyncExternalStore } from 'react';
import type { ChatMessage } from '../data/chatMessage';
import { withOwnMarks } from '../data/ownMarks';

type Listener = () => void;

export type ChatMessageStore = ReturnType<typeof createChatMessageStore>;

/**
 * The messages of one conversation, for readers of two speeds: the list is told when a message comes,
 * goes or ends; a row is told of each change to its own message. So streamed text wakes one row.
 */
export function createChatMessageStore(initial: ChatMessage[] = []) {
  let current = initial;
  /** What the list shows: `current` without the text that streamed in since. */
  let published = initial;
  let positions = indexById(initial);
  const listListeners = new Set<Listener>();
  const rowListeners = new Map<string, Set<Listener>>();

  function getMessage(id: string): ChatMessage | undefined {
    const position = positions.get(id);
    return position === undefined ? undefined : current[position];
  }

  return {
    getMessage,
    /** With the latest streamed text. */
    getMessages: () => current,
    getListSnapshot: () => published,

    subscribeList(listener: Listener) {
      listListeners.add(listener);
      return () => {
        listListeners.delete(listener);
      };
    },

    subscribeRow(id: string, listener: Listener) {
      const listeners = rowListeners.get(id) ?? new Set();
      rowListeners.set(id, listeners.add(listener));
      return () => {
        listeners.delete(listener);
        if (listeners.size === 0 && rowListeners.get(id) === listeners) rowListeners.delete(id);
      };
    },

    setMessages(next: ChatMessage[] | ((messages: ChatMessage[]) => ChatMessage[])) {
      const messages = typeof next === 'function' ? next(current) : next;
      if (messages === current && current === published) return;

      const before = new Map([...rowListeners.keys()].map((id) => [id, getMessage(id)]));
      current = messages;
      published = messages;
      positions = indexById(messages);
      for (const [id, message] of before) {
        if (getMessage(id) !== message) notify(rowListeners.get(id));
      }
      notify(listListeners);
    },

    /** Replaces the text of a streaming reply by what has come of it so far. Later than its end, it does nothing. */
    updateStreaming(id: string, update: { content: string; reasoningContent?: string | null }) {
      const message = getMessage(id);
      if (!message?.isStreaming) return;
      const { content } = update;
      const reasoningContent = update.reasoningContent ?? message.reasoningContent;
      if (content === message.content && reasoningContent === message.reasoningContent) return;

      current = current.map((one) => (one === message ? { ...message, content, reasoningContent } : one));
      notify(rowListeners.get(id));
    },
  };
}

/** Of two messages with one id the first counts. */
function indexById(messages: ChatMessage[]) {
  const positions = new Map<string, number>();
  messages.forEach(({ id }, position) => {
    if (!positions.has(id)) positions.set(id, position);
  });
  return positions;
}

function notify(listeners: Iterable<Listener> = []) {
  for (const listener of [...listeners]) listener();
}

export const useChatMessageList = (store: ChatMessageStore): ChatMessage[] =>
  useSyncExternalStore(store.subscribeList, store.getListSnapshot, store.getListSnapshot);

/** As the app may act on it. The item itself where the store doesn't hold it: captions of live voice are shown, but not kept. */
export function useChatMessage(store: ChatMessageStore, item: ChatMessage): ChatMessage {
  const { id } = item;
  const subscribe = (listener: Listener) => store.subscribeRow(id, listener);
  const read = () => withOwnMarks(store.getMessage(id) ?? item, store.getMessages());
  return useSyncExternalStore(subscribe, read, read);
}
