/*
 * Checks that a refused message and its error reply stay together and never separate a question
 * from its answer.
 */
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import type { OutgoingMessage } from '@/chat/messages/stores/outbox';
import { displayMessages } from './displayMessages';
import { withOutgoing } from './outgoingMessages';

const stored = (id: string, createdAt: number): ChatMessage => ({
  id,
  createdAt,
  content: id,
  role: id.startsWith('reply') ? 'assistant' : 'user',
});

test.each([
  ['during a reply', 15, 'first reply1 unsent again second reply2'],
  ['after the last reply', 50, 'first reply1 second reply2 unsent again'],
])('a message that was refused %s is shown below that', (_when, createdAt, shown) => {
  // At 15 the unsent message is older than "reply1", but it goes before the next question,
  // "second" at 30. At 50 no question follows, so it goes to the end.
  const chat = [stored('first', 10), stored('reply1', 20), stored('second', 30), stored('reply2', 40)];
  const unsent = {
    id: 'unsent',
    replyId: 'again',
    status: 'unsent',
    text: 'unsent',
    files: [],
    attachments: [],
  };
  const messages = withOutgoing(chat, [{ ...unsent, createdAt } as unknown as OutgoingMessage]);
  expect(messages.map(({ id }) => id).join(' ')).toBe(shown);
  // `displayMessages` sorts the list again, which must not move anything.
  expect(displayMessages(messages, { isActive: false, captionsMode: 'off', captions: [] })).toEqual(messages);
});
