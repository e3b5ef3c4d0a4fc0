/*
 * Tests how CodeBlock shows code that is collapsed, expanded, highlighted or still arriving, and
 * what its buttons do with it. Most tests render one block and then render it again with other
 * content or props, which follows the same component through a change, such as the end of a reply.
 * Clipboard and alerts are mocked, so the tests check what these are asked to do.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { Share } from 'react-native';
import { showAlert } from '@/services/alerts';
import { renderUi } from '@/testing/renderUi';
import { getThemeColors } from '@/theme/colors';
import { CodeBlock } from './CodeBlock';

/**
 * Jest moves the mocks above this line and lets their factories refer only to outer variables
 * whose names begin with "mock".
 */
const mockCopy = jest.fn(async (_text: string) => {});
// The inner function looks up mockCopy only when something is copied. Passing mockCopy itself
// could read it before it is assigned.
jest.mock('@/services/device/system/clipboard', () => ({ copyText: (text: string) => mockCopy(text) }));
jest.mock('@/services/alerts', () => ({ showAlert: jest.fn() }));

/**
 * Lines are numbered from 0, so 21 lines end with "let a20;", which a collapsed block must hide.
 */
const linesOf = (count: number) => Array.from({ length: count }, (_, line) => `let a${line};`).join('\n');

const block = (content: string, others: Partial<ComponentProps<typeof CodeBlock>> = {}) => (
  <CodeBlock
    content={content}
    themeColors={getThemeColors('ember', 'light')}
    themeName="ember"
    colorMode="light"
    {...others}
  />
);
/**
 * The async act also waits for promises that settle right after the press, such as a failed share.
 */
const press = (name: string) => act(async () => fireEvent.press(screen.getByRole('button', { name })));

test('code of more than 20 lines is collapsed to its first lines', async () => {
  // 20 lines are still shown in full. One more collapses the block, and then to 14 lines rather
  // than 20.
  await renderUi(block(linesOf(20)));
  expect(screen.queryByText('Expand')).toBeNull();

  screen.rerender(block(linesOf(21)));
  expect(screen.getByText('Showing 14 of 21 lines')).toBeOnTheScreen();
  expect(screen.queryByText(/let a20;/)).toBeNull();

  await press('Expand Showing 14 of 21 lines');
  expect(screen.getByText(/let a20;/)).toBeOnTheScreen();
  await press('Collapse 21 lines');
  expect(screen.queryByText(/let a20;/)).toBeNull();
});

test('a known language is coloured as soon as the highlighter is loaded', async () => {
  // The language must be recognised despite its capitals and the title after it.
  await renderUi(block('let a = 1;', { language: 'JS title="a.js"' }));
  // An empty act gives the highlighter time to load and the block time to render again.
  await act(async () => {});
  expect(screen.getByText('let')).toHaveStyle({ color: '#a626a4' });

  // Without highlighting the line stays one text, so it can be found as a whole.
  screen.rerender(block('let a = 1;', { language: 'no language' }));
  expect(screen.getByText('let a = 1;')).toBeOnTheScreen();
});

test('while long code is arriving, its last lines and the number of lines are shown', async () => {
  await renderUi(block(linesOf(1), { isStreaming: true }));
  expect(screen.getByText('1 line · Generating...')).toBeOnTheScreen();

  screen.rerender(block(linesOf(1200), { isStreaming: true }));
  expect(screen.getByText('1,200 lines · Generating...')).toBeOnTheScreen();
  expect(screen.getByText(/let a1199;/)).toBeOnTheScreen();
  // Only the last part of long code is rendered while it is being written.
  expect(screen.queryByText(/let a0;/)).toBeNull();
  expect(screen.queryByText('Expand')).toBeNull();
});

test('no part of long code ends with a blank line, which browsers would leave out', async () => {
  const paragraphs = Array.from({ length: 200 }, (_, index) => `Paragraph ${index}\n\n`).join('');
  await renderUi(block(paragraphs, { isStreaming: true }));
  // The last part is left out, since it ends where the code itself ends, with blank lines.
  const parts = screen.getAllByText(/Paragraph/).slice(0, -1);
  expect(parts.length).toBeGreaterThan(3);
  // Without the m flag, the dollar sign matches only at the very end, so a part with a trailing
  // line break would fail.
  for (const { children } of parts) expect(children.join('')).toMatch(/\d$/);
});

test('its code can be copied, shared and opened in the canvas', async () => {
  // Sharing is made to fail, to reach the alert that is checked below.
  const share = jest.spyOn(Share, 'share').mockRejectedValue(new Error('No share sheet'));
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const openInCanvas = jest.fn();
  const others = { language: 'Bash', openInCanvas };
  await renderUi(block(linesOf(3), { ...others, isStreaming: true }));
  // Half of the code would stay half in the canvas.
  expect(screen.queryByRole('button', { name: 'Open in canvas' })).toBeNull();
  screen.rerender(block(linesOf(3), others));
  expect(screen.getByText('bash')).toBeOnTheScreen();

  await press('Copy code');
  expect(mockCopy).toHaveBeenCalledWith(linesOf(3));

  await press('Share code');
  expect(share).toHaveBeenCalledWith({ message: linesOf(3), title: 'Bash code' });
  expect(showAlert).toHaveBeenCalledWith('Error', 'Couldn’t share the code.');

  await press('Open in canvas');
  // The canvas gets the language as it was written, while the header shows it in lower case.
  expect(openInCanvas).toHaveBeenCalledWith({ code: linesOf(3), language: 'Bash' });
  // A single short line without a language isn't offered for the canvas, even though the callback
  // is there.
  screen.rerender(block('x'.repeat(20), { openInCanvas }));
  expect(screen.queryByRole('button', { name: 'Open in canvas' })).toBeNull();
  expect(screen.getByText('code')).toBeOnTheScreen();
});
