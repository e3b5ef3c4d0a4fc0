/*
 * Checks whom the message store notifies, and in which order, when messages are streamed, changed,
 * replaced or removed. `watch` subscribes to the list and to rows, and logs each call under "list"
 * or the row's id. The tests compare this log with what the store returns, as the list's snapshot
 * may lag behind the current messages.
 */
import type { ChatMessage } from '../data/chatMessage';
import { createChatMessageStore } from './messageStore';

const message = (id: string, content = id, rest: Partial<ChatMessage> = {}): ChatMessage => ({
  id,
  role: 'assistant',
  content,
  ...rest,
});

/** Creates a store, and records when its list and its rows are notified. */
function watch(messages: ChatMessage[], rows = messages.map(({ id }) => id)) {
  const store = createChatMessageStore(messages);
  const woken: string[] = [];
  store.subscribeList(() => woken.push('list'));
  for (const id of rows) store.subscribeRow(id, () => woken.push(id));
  // Empties the log, so each call returns only what was notified since the previous one.
  return { store, taken: () => woken.splice(0) };
}

test('streamed text only notifies its row, and the list gets it at the end of the reply', () => {
  const { store, taken } = watch([message('asked'), message('reply', '', { isStreaming: true })]);

  store.updateStreaming('reply', { content: 'High', reasoningContent: 'Moon?' });
  store.updateStreaming('reply', { content: 'High tide' });
  expect(taken()).toEqual(['reply', 'reply']);
  expect(store.getMessage('reply')).toMatchObject({ content: 'High tide', reasoningContent: 'Moon?' });
  expect(store.getMessages()[1]?.content).toBe('High tide');
  // The snapshot must stay the same while text is streamed, or the whole list would render again.
  expect(store.getListSnapshot()[1]?.content).toBe('');

  store.change('reply', () => ({ isStreaming: false }));
  // Rows are notified before the list.
  expect(taken()).toEqual(['reply', 'list']);
  expect(store.getListSnapshot()[1]?.content).toBe('High tide');

  // Streamed text that arrives late no longer changes anything.
  store.updateStreaming('reply', { content: 'High tide, and' });
  expect(store.getMessage('reply')?.content).toBe('High tide');
  expect(taken()).toEqual([]);
});

test('an update that changes nothing notifies nobody', () => {
  const { store, taken } = watch([message('reply', 'Low', { isStreaming: true })]);
  store.updateStreaming('reply', { content: 'Low' });
  store.updateStreaming('unknown', { content: 'Low' });
  // These are the very messages that the list already shows, so nothing is published.
  store.replaceAll(store.getMessages());
  expect(taken()).toEqual([]);

  // The list is only notified if it doesn't have the streamed text yet.
  store.updateStreaming('reply', { content: 'Low tide', reasoningContent: '' });
  store.replaceAll(store.getMessages());
  // "reply" comes from the streamed text alone: `replaceAll` passes the same message object, so it
  // only adds "list".
  expect(taken()).toEqual(['reply', 'list']);
});

test('a change of the list notifies the rows whose messages it replaces or removes', () => {
  const kept = message('kept');
  const { store, taken } = watch([kept, message('changed'), message('removed')]);
  store.replaceAll([kept, message('changed', 'anew'), message('new')]);
  // "kept" is missing because its object is the same, and "new" because no row has subscribed to
  // it.
  expect(taken()).toEqual(['changed', 'removed', 'list']);
  expect(store.getMessage('removed')).toBeUndefined();
});

test('of two messages with one id, the first counts', () => {
  const first = message('twin', 'first');
  const { store, taken } = watch([first, message('twin', 'second')], ['twin']);
  store.replaceAll([first, message('twin', 'third')]);
  // Only the second twin was replaced, and the row shows the first.
  expect(taken()).toEqual(['list']);
  expect(store.getMessage('twin')).toBe(first);
});

test('a row that was unsubscribed isn’t notified any more, but a new one with the same id is', () => {
  const { store, taken } = watch([message('row')], []);
  const woken = jest.fn();
  const leave = store.subscribeRow('row', woken);
  leave();
  store.subscribeRow('row', woken);
  // Leaving twice must not remove the new subscription, which has the same id and listener but is
  // in a new set.
  leave();
  store.replaceAll([]);
  expect(woken).toHaveBeenCalledTimes(1);
  expect(taken()).toEqual(['list']);
});
