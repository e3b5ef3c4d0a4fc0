import { createChatDraftStore } from './chatDraft';

test('a suggestion leaves what the user has written, and gives way to the next one', () => {
  const draft = createChatDraftStore();
  draft.suggest('Plan my day');
  draft.suggest('Plan my week');
  expect(draft.getSnapshot()).toBe('Plan my week');
  draft.set('A long thought');
  draft.suggest('Plan my day');
  draft.suggest('Plan my week');
  expect(draft.getSnapshot()).toBe('Plan my week\n\nPlan my day\n\nA long thought');
});

test('what the user was writing comes back once the text that took its place is sent', () => {
  const draft = createChatDraftStore('Half a thought');
  draft.offer('A prompt');
  draft.offer('The prompt, improved');
  draft.putBack('An earlier message');
  draft.putBack('Another');
  draft.next();
  expect(draft.getSnapshot()).toBe('Half a thought\n\nAn earlier message');
  draft.next();
  expect(draft.getSnapshot()).toBe('');
});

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
