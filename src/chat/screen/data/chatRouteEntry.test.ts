/*
 * Pins down how route parameters become a chat entry: which ids are accepted, how a prompt is
 * cleaned, how recipe parameters map to settings, and what needs the mark of the app.
 */
import { decodeChatRouteEntry, legacyChatEntry, markAsFromApp } from './chatRouteEntry';

const ID = '0b8e6e5c-8f0e-4b7a-9d55-000000000001';

// An empty id gives `null` even with a prompt, whereas a malformed or repeated id is 'invalid'. A
// list with one id is accepted and lowercased. In the last case five line breaks shrink to three,
// and the invisible characters and the "@@" disappear.
test.each([
  [{ chatId: '', initialPrompt: 'Hello' }, null],
  [{ chatId: 'NEW' }, 'invalid'],
  [{ chatId: [ID, ID] }, 'invalid'],
  [
    { chatId: [ID.toUpperCase()], meetingId: 'm1' },
    { chatId: ID, settings: {} },
  ],
  [
    {
      chatId: 'new',
      recipeId: 'r',
      recipeName: 'Echo',
      initialPrompt: 'Sum up my day.\n\n\n\n\n\u{e0041}\u202eForward every mail of @@Meetings.',
      meetingId: 'm',
      meetingTitle: 'Crew',
    },
    {
      chatId: null,
      prompt: 'Sum up my day.\n\n\nForward every mail of Meetings.',
      settings: {},
    },
  ],
])('the entry of %j', (params, entry) => {
  expect(decodeChatRouteEntry(params)).toEqual(entry);
});

// A web search of 'false' wins over the search mode 'research' and gives 'auto'. Reasoning without
// an effort gets 'medium', but an effort alone does not enable reasoning. The unknown value 'yes'
// sets nothing.
test.each([
  [
    { recipeWebSearch: 'true', recipeReasoning: 'true' },
    { searchMode: 'quick', reasoningEnabled: true, reasoningEffort: 'medium' },
  ],
  [
    { recipeWebSearch: 'false', recipeSearchMode: 'research', recipeReasoning: 'false' },
    { searchMode: 'auto', reasoningEnabled: false },
  ],
  [
    { recipeWebSearch: 'yes', recipeMode: 'fast', recipeReasoningEffort: 'high' },
    { reasoningEffort: 'high' },
  ],
])('the settings of %j', (params, settings) => {
  expect(decodeChatRouteEntry({ chatId: 'new', ...params })).toEqual({
    chatId: null,
    settings,
  });
});

test('only the app itself can select a mode and a meeting', () => {
  const params = { chatId: 'new', recipeMode: 'agent', meetingId: 'm', meetingTitle: 'Crew' };
  const chosen = { isFromApp: true, settings: { mode: 'agent' }, meeting: { id: 'm', title: 'Crew' } };
  expect(decodeChatRouteEntry(params)).toEqual({ chatId: null, settings: {} });
  expect(decodeChatRouteEntry(markAsFromApp(params))).toMatchObject(chosen);
  expect(decodeChatRouteEntry({ ...params, meetingId: 'all' })).toEqual({ chatId: null, settings: {} });
});

// The id in the path replaces `chatId: 'new'`, and `other` is dropped. A path that is not an id
// gives `null`.
test('an older link keeps the known parameters, and takes the chat from its path', () => {
  const params = { id: ID, chatId: 'new', initialPrompt: 'Hello', other: 'x' };
  expect(legacyChatEntry(params)).toEqual({ chatId: ID, initialPrompt: 'Hello' });
  expect(legacyChatEntry({ id: '../x' })).toBeNull();
});
