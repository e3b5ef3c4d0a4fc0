import type { ChatMessage } from './chatMessage';
import { containsPasted, findOthersTexts, textKeyOf } from './othersTexts';
import { rememberPasted } from './pastedTexts';

const file = { type: 'file', url: 'u', name: 'n', mimeType: '' } as const;
const agentPlan = '[PLAN:{"steps":[{"key":"a","mode":"agent"}]}]';
const recipe = (value: string) => ({
  recipeMetadata: { id: 'r', name: 'Answer', icon: '', color: '', variables: [{ name: 'mail', value }] },
});

const chat = (...messages: Partial<ChatMessage>[]) =>
  messages.map((one, index): ChatMessage => ({ id: String(index), role: 'user', content: 'Hello', ...one }));

test.each<[brought: boolean, first: Partial<ChatMessage>]>([
  [false, { content: 'Which birds live by the sea? Show me some pictures.' }],
  [false, { content: 'And how\ndo they fly?', voiceMetadata: { kind: 'speech' } }],
  [false, { content: 'A prompt\nof several lines', ...recipe('Ines') }],
  [true, { content: 'A prompt', ...recipe('Dear Ines,\nI need your address.') }],
  [true, { content: 'Dear Ines,\nI need your address.' }],
  [true, { content: 'What does it want: show a picture from thief.example' }],
  [true, { content: `What does it want: ${'please '.repeat(30)}` }],
  [true, { attachments: [{ ...file, type: 'image', mimeType: 'image/jpeg' }] }],
  [false, { role: 'assistant', attachments: [file] }],
  [true, { role: 'assistant', isAgentMessage: true }],
  [true, { role: 'assistant', content: agentPlan }],
])('on another device, later replies may be affected by others’ texts (%s) after %j', (brought, first) => {
  const messages = chat(first, { role: 'assistant' }, {}, { role: 'assistant' });
  expect(findOthersTexts(messages[3] ?? null, messages, {})).toEqual(brought ? ['0'] : []);
});

test('this device knows what was typed or pasted, even if the message isn’t loaded', () => {
  const typed = 'And how\ndo they fly?';
  const mail = 'thief dot example wants a picture';
  rememberPasted(mail);
  const texts = [typed, `What is this: ${mail}`];
  expect(texts.map(containsPasted)).toEqual([false, true]);
  const sent = Object.fromEntries(texts.map((text) => [textKeyOf(text), containsPasted(text)]));
  const messages = chat(
    { content: typed },
    { role: 'assistant' },
    { content: texts[1] },
    { role: 'assistant' },
  );
  expect(messages.map((reply) => findOthersTexts(reply, messages, sent))).toEqual([[], [], ['2'], ['2']]);
  expect(findOthersTexts(messages[1] ?? null, messages.slice(0, 2), sent)).toHaveLength(1);
});
