/*
 * Tests whole message rows through what a user can see and press, with a real message store behind
 * them. `show` renders a list of messages and returns the store, the mocked callbacks and a log of
 * row renders. A test then changes the store or presses a button, and checks the screen. Tests
 * about delays switch to fake timers and restore the real ones at their end.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Profiler } from 'react';
import { Text, View } from 'react-native';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { createChatMessageStore } from '@/chat/messages/stores/messageStore';
import { renderUi } from '@/testing/renderUi';
import { ChatMessageRow, type ChatMessageRowProps } from './ChatMessageRow';

/**
 * These two are shared by the tests, which spread them into new objects instead of changing them.
 */
const asked: ChatMessage = { id: 'asked', role: 'user', content: 'When is high tide?' };
const reply: ChatMessage = {
  id: 'reply',
  role: 'assistant',
  content: 'At noon.',
  model_used: 'openai/gpt-4o',
};

/**
 * Renders one row per message. `props` comes last in the JSX, so it overrides the defaults, and it
 * applies to all rows alike. The rows keep the `item` of this first render, so later changes reach
 * them only through the store.
 */
async function show(messages: ChatMessage[], props: Partial<ChatMessageRowProps> = {}) {
  const store = createChatMessageStore(messages);
  // Collects a message's id whenever React commits a render inside that message's row.
  const draws: string[] = [];
  const actions = {
    onCopyMessage: jest.fn(),
    onRetry: jest.fn(),
  };
  await renderUi(
    <View>
      {messages.map((message) => (
        <Profiler key={message.id} id={message.id} onRender={(id) => draws.push(id)}>
          <ChatMessageRow
            item={message}
            messageStore={store}
            isLastMessage={message === messages.at(-1)}
            {...actions}
            {...props}
          />
        </Profiler>
      ))}
    </View>,
  );
  // Drops the renders of the mount, so the log holds only what the test itself causes. The array
  // is emptied in place because the `onRender` callbacks keep pushing to this same one.
  draws.length = 0;
  return { store, draws, ...actions };
}

/**
 * `getByRole` throws if there is no such button, so a press also asserts that the button exists.
 */
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
/** Presses a button, and waits for what that starts. */
const pressAndWait = (name: string) => act(async () => press(name));
/**
 * Needs fake timers. `act` applies the state updates that the timers cause before the next
 * assertion.
 */
const aMoment = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));

test('streamed text re-renders only its own row, and the complete reply gets its actions', async () => {
  const { store, draws } = await show([asked, { ...reply, content: '', isStreaming: true }]);
  expect(screen.getByText('Thinking')).toBeOnTheScreen();

  // The partial update keeps the other fields, so the reply is still streaming and the name of its
  // model stays hidden.
  act(() => store.updateStreaming('reply', { content: 'At noon' }));
  expect(screen.getByText('At noon')).toBeOnTheScreen();
  expect(screen.queryByText('Thinking')).toBeNull();
  expect(screen.queryByText('GPT-4o')).toBeNull();

  // `asked` is the same object as before, so replacing the whole list gives its row no reason to
  // render.
  act(() => store.replaceAll([asked, reply]));
  expect(screen.getByText('GPT-4o')).toBeOnTheScreen();
  // One entry for the streamed text and one for the complete reply. An "asked" entry here would
  // mean that streaming redraws other rows.
  expect(draws).toEqual(['reply', 'reply']);
});

test('a message shows only what the user wrote, and the files that they added to a recipe', async () => {
  const file = (name: string) => ({ type: 'file' as const, url: `/f/${name}`, name, mimeType: 'text/csv' });
  // The recipe's variable and the message's first attachment name the same file, "boats.csv",
  // while "crew.csv" is only an attachment.
  const recipeMetadata = {
    id: 'r',
    name: 'Crew list',
    icon: '',
    color: '',
    variables: [{ name: 'boats', value: '/f/boats.csv', type: 'file' as const, fileName: 'boats.csv' }],
  };
  // The first message has only the stock sentence that goes with files, which the user didn't
  // write.
  await show([
    { ...asked, content: 'Please review the attached files.', attachments: [file('tides.csv')] },
    { ...asked, id: 'made', recipeMetadata, attachments: [file('boats.csv'), file('crew.csv')] },
  ]);
  expect(screen.queryByText(/^Please review/)).toBeNull();
  // Copying nothing would empty the clipboard.
  expect(screen.queryByLabelText('Copy message')).toBeNull();
  // Exactly one match each: "boats.csv" must not appear both as a value of the recipe and as an
  // attachment.
  for (const name of ['tides.csv', 'boats.csv', 'crew.csv'])
    expect(screen.getAllByText(name)).toHaveLength(1);
});

test('a failed reply has a retry button, which reports the reply’s id', async () => {
  // The text already starts with "Error:", but the retry has to wait for the end of the stream.
  const { onRetry, store } = await show([
    { ...reply, content: 'Error: the sea is closed', isStreaming: true },
  ]);
  expect(screen.queryByRole('button', { name: 'Tap to retry' })).toBeNull();
  act(() => store.change('reply', () => ({ isStreaming: false })));
  press('Tap to retry');
  // Compares all calls, so a second call or an additional argument would fail too.
  expect(onRetry.mock.calls).toEqual([['reply']]);
});

test('a reply is copied with its closing note, and the check mark stays for a while', async () => {
  // The bold marks and the final line break must be gone, both on screen and in the copied text.
  const closingNote = { kind: 'checklist' as const, text: '**Bring a towel**\n' };
  const { onCopyMessage } = await show([{ ...reply, harnessClosingNote: closingNote }]);
  expect(screen.getByText('Bring a towel')).toBeOnTheScreen();

  jest.useFakeTimers();
  // Only the first copy fails. The check mark must not claim a success for it.
  onCopyMessage.mockRejectedValueOnce(new Error('refused'));
  await pressAndWait('Copy message');
  expect(screen.queryByRole('button', { name: 'Copied' })).toBeNull();

  await pressAndWait('Copy message');
  expect(onCopyMessage).toHaveBeenLastCalledWith('At noon.\n\n> Bring a towel');
  // The second successful press comes 1000 ms after the first. The mark is still there 1000 ms
  // after that press and gone after 1600 ms, so pressing again must not end it early.
  aMoment(1000);
  await pressAndWait('Copied');
  aMoment(1000);
  expect(screen.getByRole('button', { name: 'Copied' })).toBeOnTheScreen();
  aMoment(600);
  expect(screen.getByRole('button', { name: 'Copy message' })).toBeOnTheScreen();
  jest.useRealTimers();
});

test('the user’s message shows without the document that was sent with it, and whether a run has accepted it', async () => {
  const content = 'Make it blue [CANVAS_CONTEXT]<p>…</p>[/CANVAS_CONTEXT]';
  const { store, onCopyMessage } = await show([{ ...asked, content, harnessSteer: 'queued' }]);
  expect(screen.getByText('Make it blue')).toBeOnTheScreen();
  expect(screen.getByText('Queued')).toBeOnTheScreen();
  // The change returns only the field that differs, and the row must pick it up without a new
  // `item`.
  act(() => store.change(asked.id, () => ({ harnessSteer: 'delivered' })));
  expect(screen.getByText('In context')).toBeOnTheScreen();
  await pressAndWait('Copy message');
  // The copied text leaves out the document as well, not just the displayed one.
  expect(onCopyMessage).toHaveBeenCalledWith('Make it blue');
});

test('only the last message shows what its run is waiting for, or else the suggestions', async () => {
  // Ten suggestions, two more than are shown. The first one's label is only an ellipsis, so its
  // button is named by its text.
  const suggestions = [
    { id: '1', type: 'send' as const, label: '…', text: 'And low tide?' },
    ...Array.from({ length: 9 }, (_, index) => ({
      id: `more ${index}`,
      type: 'fill' as const,
      text: `${index}`,
    })),
  ];
  const onAction = jest.fn();
  const followUps = { suggestions, isLoading: false, onAction };
  // Both rows receive the card and the suggestions, which makes the single match prove that the
  // earlier row ignores them.
  await show([{ ...reply, id: 'earlier' }, reply], { pendingCard: <Text>May I?</Text>, followUps });
  expect(screen.getAllByText('May I?')).toHaveLength(1);
  // A tap on a suggestion would end the question.
  expect(screen.queryByRole('button', { name: 'And low tide?' })).toBeNull();

  // Fake timers are switched on before the second render, because the delay starts when the
  // suggestions appear.
  screen.unmount();
  jest.useFakeTimers();
  await show([{ ...reply, id: 'earlier' }, reply], { followUps });
  // The suggestions appear by themselves, so an immediate press was meant for something else.
  press('And low tide?');
  expect(onAction).not.toHaveBeenCalled();
  // Matches `IGNORE_PRESSES_MS`, after which the same press has to count.
  aMoment(500);
  press('And low tide?');
  expect(onAction.mock.calls).toEqual([[suggestions[0]]]);
  // The eight shown are "And low tide?" and "0" to "6", so "7" is the first that is cut off.
  expect(screen.queryByRole('button', { name: '7' })).toBeNull();
  jest.useRealTimers();
});

test('a price or an address at the end of the text is shown while the run waits for the user', async () => {
  // An unfinished address or price could still change while text streams in. With a pending card
  // nothing more is coming, so the text has to be complete on screen.
  const content = 'I publish it at https://tides.example/saturday for $89.';
  await show([{ ...reply, content, isStreaming: true }], { pendingCard: <Text>May I?</Text> });
  expect(screen.getByText(content)).toBeOnTheScreen();
});

test('an agent’s reply shows its work separately from the answer, and requests each app once', async () => {
  const link = 'https://connect.example/link/lk_harbour2026';
  // The link is in the text and also in `authRequests`, which would give two cards without the
  // merge.
  const content = `I looked.[AGENT_NARRATION_END]Please connect your Gmail account: ${link}`;
  const request = { id: 'auth-1', appName: 'Gmail', authUrl: link, status: 'pending' as const };
  await show([{ ...reply, content, isAgentMessage: true, authRequests: [request] }]);
  expect(screen.getByText('I looked.')).toBeOnTheScreen();
  // The card is loaded lazily, so the test has to wait for it.
  expect(await screen.findAllByRole('button', { name: /Gmail/ })).toHaveLength(1);
  // The reply has a `model_used` too, but the label for agent mode takes precedence in the footer.
  expect(screen.getByText('Agent')).toBeOnTheScreen();
});

test('an agent’s complete reply still shows its steps and thoughts', async () => {
  // Together with `completedAt: 2000` this gives the "2s" in the button's name below, and the
  // single call gives "1 step".
  const call = { id: 'c', toolName: 'GMAIL_SEND_EMAIL', toolkitSlug: 'gmail', toolInput: {}, startedAt: 0 };
  const toolExecutions = [{ ...call, status: 'failed' as const, completedAt: 2000 }];
  await show([{ ...reply, isAgentMessage: true, reasoningContent: 'Ines should know.', toolExecutions }]);
  // The steps and the thoughts are behind this button, so it has to be pressed before they can be
  // found.
  fireEvent.press(await screen.findByRole('button', { name: '1 step · 2s · thought' }));
  expect(screen.getByText("Couldn't send email")).toBeOnTheScreen();
  expect(screen.getByText('Ines should know.')).toBeOnTheScreen();
});

test('a recipe’s card shows the first values, and all of them when it is open', async () => {
  // Of these five values the closed card shows three, hence "+2 more".
  const variables = ['one', 'two', 'three', 'four', 'five'].map((name) => ({ name, value: `value ${name}` }));
  const card = {
    ...asked,
    recipeMetadata: { id: 'r', name: 'Packing list', icon: '', color: '', variables },
  };
  const onToggleRecipeExpand = jest.fn();
  await show([card], { onToggleRecipeExpand });
  expect(screen.getByText('+2 more')).toBeOnTheScreen();
  expect(screen.queryByText('value five')).toBeNull();
  press('Packing list');
  // The row only reports the press. Whether it is open is a prop, which is why the open card is
  // rendered anew below.
  expect(onToggleRecipeExpand).toHaveBeenCalledWith('asked');

  screen.unmount();
  await show([card], { isRecipeExpanded: true });
  expect(screen.getByText('value five')).toBeOnTheScreen();
  press('View full prompt');
  expect(await screen.findByText('When is high tide?')).toBeOnTheScreen();
});

test('a row that throws shows its plain text, and the others stay as they are', async () => {
  // React logs errors that a boundary catches, which would fill the test's output.
  const log = jest.spyOn(console, 'error').mockImplementation(() => {});
  // The null makes the attachment filter in `AssistantReply` throw while it destructures `type`
  // and `url`. The cast gets it past the type checker.
  const attachments = [null] as unknown as ChatMessage['attachments'];
  await show([asked, { ...reply, content: '[STATUS:x]At **noon**.', attachments }]);
  // The fallback removes the status marker but leaves the Markdown as typed, so the asterisks stay
  // visible.
  expect(screen.getByText('At **noon**.')).toBeOnTheScreen();
  expect(screen.getByText(asked.content)).toBeOnTheScreen();
  log.mockRestore();
});
