/*
 * Plays random sequences of up to 15 chat actions against a real chat session, then checks that no
 * word was lost or doubled and that no file was parted from its word. The simulated user holds the
 * current session, at most one send attempt, and the lists of written and sent items that the
 * final check compares. A packed message becomes an attempt, which ends either by arriving, so
 * that it counts as sent, or by failing, so that its words must come back to the composer.
 */
import fc from 'fast-check';
import { storedDraftOf } from '@/chat/composer/data/draft';
import { addAttachments } from '@/chat/composer/stores/nextMessage';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { forgetOutgoing, type OutgoingMessage } from '@/chat/messages/stores/outbox';
import { createChatSession } from '../chatSession';
import { finishEntry, openEntry } from '../conversation/arrivals';
import { editAndResend } from '../conversation/messageActions';
import { packComposer } from './parcel';
import { beginAttempt, type SendAttempt } from './sendAttempt';

// Writes and sends messages at random. Each word has a file with the same name, and both must be sent together.

const ACTIONS = [
  ...['write', 'open a link', 'edit the last message', 'reload'],
  ...['send', 'finish uploading', 'arrive', 'fail'],
] as const;

/** An uploaded file, so that nothing has to be sent to the service. */
const fileOf = (name: string) => {
  const url = `https://files.test/${name}`;
  const uploaded = { type: 'file' as const, url, name, mimeType: '' };
  return { id: `sent-${url}`, type: 'document' as const, uri: url, name, mimeType: '', uploaded };
};

function createPerson() {
  let chat = createChatSession();
  let attempt: SendAttempt | null = null;
  const written: string[] = [];
  const sent: OutgoingMessage[] = [];

  function endAttempt() {
    if (attempt) forgetOutgoing(attempt.parcel.message.id);
    attempt?.preparation.finish();
    attempt = null;
  }

  const acts: Record<(typeof ACTIONS)[number], () => void> = {
    write() {
      // `written` only grows, so a number is never reused: word0, word1 and so on. A word that is
      // found twice was therefore sent twice.
      const word = `word${written.length}`;
      written.push(word);
      chat.draft.type(`${chat.draft.text()} ${word}`);
      addAttachments(chat.next, [fileOf(word)]);
    },
    'open a link'() {
      const entry = { chatId: null, prompt: 'A prompt', settings: {} };
      openEntry(chat, entry);
      finishEntry(chat, entry);
    },
    'edit the last message'() {
      // Taken out of `sent`, because its words count again only when the edited message is sent.
      const last = sent.pop();
      if (!last) return;
      const attachments = last.attachments.flatMap(({ uploaded }) => uploaded ?? []);
      const message: ChatMessage = {
        id: last.id,
        role: 'user',
        createdAt: 1,
        content: last.text,
        attachments,
      };
      chat.messages.replaceAll([message]);
      editAndResend(chat, message);
    },
    send() {
      const parcel = attempt ? null : packComposer(chat);
      if (parcel) attempt = beginAttempt(chat, parcel);
    },
    'finish uploading': () => attempt?.freeComposer(),
    arrive() {
      attempt?.freeComposer();
      if (attempt) sent.push(attempt.parcel.message);
      endAttempt();
    },
    fail() {
      attempt?.withdraw();
      endAttempt();
    },
    reload() {
      // Read before the arrival, while a message may still be on its way. If the stored draft also
      // held that message, its words would be counted twice.
      const stored = storedDraftOf(chat.next.snapshot());
      // The outbox has the message that is being sent.
      acts.arrive();
      chat = createChatSession();
      chat.draft.restore(stored, false);
    },
  };
  return { acts, written, sent };
}

test('whatever the user does, each word is sent once, and with its file', () => {
  fc.assert(
    fc.property(fc.array(fc.constantFrom(...ACTIONS), { maxLength: 15 }), (actions) => {
      const { acts, written, sent } = createPerson();
      for (const action of actions) acts[action]();
      // Sends the rest. Each action has left one message at most.
      for (const _ of actions) {
        // Each round settles the message under way, which lets `send` pack the next one.
        acts.arrive();
        acts.send();
      }
      acts.arrive();
      for (const { text, attachments } of sent)
        expect(attachments.map(({ name }) => name).sort()).toEqual((text.match(/word\d+/g) ?? []).sort());
      // Both sides are sorted as text, so word10 comes before word2 in both.
      expect(sent.flatMap(({ text }) => text.match(/word\d+/g) ?? []).sort()).toEqual(written.sort());
    }),
    { numRuns: 500 },
  );
});
