import { useSyncExternalStore } from 'react';
import type { ChatMessage } from '../data/chatMessage';
import { disableUntrustedMarkers } from '../data/untrustedMarkers';

type Listener = () => void;

export type ChatMessageStore = ReturnType<typeof createChatMessageStore>;

/**
 * The messages of one conversation. The list is notified of every change except streamed text. A row is notified of
 * every change to its message. So streamed text re-renders only one row.
 */
export function createChatMessageStore(initial: ChatMessage[] = []) {
  let current = initial;
  /** What the list shows: `current` without the text that was streamed since its last notification. */
  let published = initial;
  let positions = indexById(initial);
  const listListeners = new Set<Listener>();
  const rowListeners = new Map<string, Set<Listener>>();

  function getMessage(id: string): ChatMessage | undefined {
    const position = positions.get(id);
    return position === undefined ? undefined : current[position];
  }

  const without = (ids: (string | undefined)[]) => current.filter(({ id }) => !ids.includes(id));

  function publish(messages: ChatMessage[]) {
    if (messages === current && current === published) return;

    const before = new Map([...rowListeners.keys()].map((id) => [id, getMessage(id)]));
    current = messages;
    published = messages;
    positions = indexById(messages);
    for (const [id, message] of before) {
      if (getMessage(id) !== message) notify(rowListeners.get(id));
    }
    notify(listListeners);
  }

  return {
    getMessage,
    /** Includes the latest streamed text. */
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

    replaceAll: publish,

    /** Messages that are already in the list are moved to its end. */
    append(added: ChatMessage[]) {
      publish([...without(added.map(({ id }) => id)), ...added]);
    },

    /** The reply that is being written stays the last message. */
    insertBeforeReply(message: ChatMessage) {
      const reply = current.findIndex(({ isStreaming }) => isStreaming);
      const index = reply < 0 ? current.length : reply;
      publish([...current.slice(0, index), message, ...current.slice(index)]);
    },

    change(id: string, changes: (message: ChatMessage) => Partial<ChatMessage>) {
      publish(current.map((one) => (one.id === id ? { ...one, ...changes(one) } : one)));
    },

    remove(ids: (string | undefined)[]) {
      publish(without(ids));
    },

    /** Returns the ids of all removed messages. */
    removeFrom(id: string) {
      const index = positions.get(id) ?? current.length;
      const removed = current.slice(index);
      if (removed.length > 0) publish(current.slice(0, index));
      return removed.map((message) => message.id);
    },

    /** Does nothing if the reply is complete. */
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

/** If two messages have the same id, the first one counts. */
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

/** Captions of live voice aren't in the store, so for these `item` is used. */
export function useChatMessage(store: ChatMessageStore, item: ChatMessage): ChatMessage {
  const { id } = item;
  const subscribe = (listener: Listener) => store.subscribeRow(id, listener);
  const read = () => disableUntrustedMarkers(store.getMessage(id) ?? item, store.getMessages());
  return useSyncExternalStore(subscribe, read, read);
}
