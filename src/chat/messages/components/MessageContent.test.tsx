/*
 * Renders whole replies and checks what the user sees while they stream and after they end. Most
 * tests render once with `isStreaming` and again without it, as the end of a reply changes which
 * parts are shown.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderUi } from '@/testing/renderUi';
import { MessageContent } from './MessageContent';

/**
 * Two characters longer than the 95 that the first test expects before the ellipsis.
 */
const longQuery = 'q'.repeat(97);
/**
 * Markers for searches, thoughts, citations and quality are mixed with the text. Of the three
 * queries the blank one doesn't count, hence "Searched 2 queries", and the line break in the first
 * is shown as a single space.
 */
const reply = [
  `[SEARCH_QUERIES:["tides\\n  today"," ","${longQuery}"]]`,
  '[REASONING:Let me see]At noon [1].',
  '[CITATIONS:[{"title":"Tide table"}]][RAG_QUALITY:metadata_only]',
].join('');
const banner = /^Retrieval found only/;

test('the reply’s sources and media show around its text, and the warning once it is complete', async () => {
  const { rerender } = await renderUi(<MessageContent content={reply} isStreaming />);
  expect(screen.getByText('Searched 2 queries')).toBeOnTheScreen();
  expect(screen.getByText('“tides today”')).toBeOnTheScreen();
  expect(screen.getByText(`“${longQuery.slice(0, 95)}…”`)).toBeOnTheScreen();
  expect(screen.getByText('Sources (1)')).toBeOnTheScreen();
  expect(screen.queryByText(banner)).toBeNull();

  fireEvent.press(screen.getByRole('button', { name: 'Expand Thinking…' }));
  expect(screen.getByText('Let me see')).toBeOnTheScreen();
  await act(async () => rerender(<MessageContent content={reply} />));
  // The thoughts were expanded during streaming and have to stay so, though the label changes.
  expect(screen.getByRole('button', { name: 'Collapse Thought process' })).toBeOnTheScreen();
  expect(screen.getByText(banner)).toBeOnTheScreen();
});

test('a price at the end stays after the user has answered, while the run goes on without new text', async () => {
  const content = 'The cheapest room is $89.';
  const { rerender } = await renderUi(<MessageContent content={content} isStreaming isTextComplete />);
  // Streaming goes on but the text is no longer marked complete. The price at its end must not be
  // held back as if it were unfinished.
  await act(async () => rerender(<MessageContent content={content} isStreaming />));
  expect(screen.getByText(content)).toBeOnTheScreen();
});

test('the placeholder of a video disappears when the reply ends', async () => {
  const content = '[MEDIA_GENERATING:video,16:9]';
  const { rerender } = await renderUi(<MessageContent content={content} isStreaming />);
  expect(await screen.findByText(/^Generating video/)).toBeOnTheScreen();
  await act(async () => rerender(<MessageContent content={content} />));
  expect(screen.queryByText(/^Generating video/)).toBeNull();
});

test('sources and thoughts that are passed in replace those in the text', async () => {
  // The empty list counts as passed in, so the citation in the text isn't used instead.
  await renderUi(<MessageContent content={reply} citations={[]} reasoningContent="Known" hideReasoning />);
  expect(screen.queryByText(/^Sources/)).toBeNull();
  expect(screen.queryByText('Thought process')).toBeNull();
});
