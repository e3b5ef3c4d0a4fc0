/*
 * Tests the draft store through its public methods: suggestions, waiting texts, changes of chat
 * and sending. Each test creates its own store, so no text carries over.
 */
import { createChatDraftStore } from './chatDraft';

test('a suggestion keeps the user’s text, and is replaced by the next one', () => {
  const draft = createChatDraftStore();
  draft.suggest('Plan my day');
  draft.suggest('Plan my week');
  expect(draft.text()).toBe('Plan my week');
  draft.type('A long thought');
  draft.suggest('Plan my day');
  draft.suggest('Plan my week');
  // The suggestion at the top is untouched, so the next one replaces it. Further down, the edit to
  // "Plan my May" makes that line the user's own, and the next suggestion goes above it.
  draft.type('Plan my week\n\nA long thought, and another');
  draft.suggest('Plan my month');
  expect(draft.text()).toBe('Plan my month\n\nA long thought, and another');
  draft.type('Plan my May\n\nA long thought');
  draft.suggest('Plan my day');
  expect(draft.text()).toBe('Plan my day\n\nPlan my May\n\nA long thought');
});

test('what the user was writing returns once the field is empty again', () => {
  jest.useFakeTimers();
  const draft = createChatDraftStore('Half a thought');
  draft.showPrompt('A prompt');
  draft.showPrompt('The prompt, improved');
  draft.putBack('An earlier message');
  draft.putBack('Another');
  // "Another" is in the field and leaves it as sent. The two texts that were waiting return
  // together, but the prompts don't.
  draft.beginSending().removeFromField();
  expect(draft.text()).toBe('Half a thought\n\nAn earlier message');

  draft.showPrompt('A prompt');
  draft.type('');
  // The waiting text returns after a delay, so that a held backspace key doesn't delete it.
  jest.advanceTimersByTime(500);
  // The delay is 800 ms: 500 falls short of it, and the 1000 reached next is past it.
  expect(draft.text()).toBe('');
  jest.advanceTimersByTime(500);
  expect(draft.text()).toBe('Half a thought\n\nAn earlier message');
  jest.useRealTimers();
});

test('a half-written text belongs to the chat in which it was written, until it is changed in another', () => {
  const draft = createChatDraftStore('Restored');
  draft.noteChatChange(null, 'a');
  // Nothing has been typed yet, so the restored text isn't tied to a chat.
  expect(draft.isFromOtherChat()).toBe(false);
  draft.type('Half a thought');
  const seen = [
    ['a', 'b'],
    ['b', null],
    [null, 'a'],
    ['a', 'b'],
  ] as const;
  const isFromOther = seen.map(([from, to]) => {
    draft.noteChatChange(from, to);
    return draft.isFromOtherChat();
  });
  // The text stays tied to 'a' throughout, so only the return to 'a' gives false.
  expect(isFromOther).toEqual([true, true, false, true]);
  // Typing forgets the chat, so even the same words typed again belong to the open one.
  for (const typed of ['Half a thought, and an answer', 'Half a thought']) {
    draft.type(typed);
    expect(draft.isFromOtherChat()).toBe(false);
  }
});

test('text typed while the previous one is being sent stays as it was typed', () => {
  const draft = createChatDraftStore('Here');
  const sent = draft.beginSending();
  for (const letter of 'He came') {
    // `text()` is empty at first, although "Here" is still being sent.
    const typed = draft.text() + letter;
    draft.type(typed);
    // An input method loses the word that it is composing if the field's value changes.
    expect(draft.text()).toBe(typed);
  }
  sent.removeFromField();
  expect(draft.text()).toBe('He came');
});

// A letter from any script may follow the slash, but a second slash in the word, or a space before
// the first, makes it ordinary text.
test.each([
  ['/', true],
  ['/image a kite', true],
  ['/मीटिंग', true],
  ['/etc/hosts is wrong', false],
  ['/* eslint-disable */', false],
  [' /image', false],
])('%j begins with a command: %s', (text, isCommand) => {
  expect(createChatDraftStore(text).isSlash()).toBe(isCommand);
});
