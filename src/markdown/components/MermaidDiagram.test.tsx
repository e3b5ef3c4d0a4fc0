/*
 * Tests the diagram block without a real page. A mock stands in for `SandboxedPage` and draws
 * nothing, so the tests play the part of the page: they read the props it was given and send its
 * messages themselves.
 */
import { act, screen } from '@testing-library/react-native';
import { StyleSheet, Text } from 'react-native';
import type { SandboxedPageProps } from '@/services/device/pages/SandboxedPage.types';
import { renderUi } from '@/testing/renderUi';
import { ChatMermaidBlock } from './MermaidDiagram';

// This short text also serves as a mark: a page that contains it was built with the library.
jest.mock('@/services/device/pages/bundledScripts', () => ({
  readDiagramLibrary: async () => ({ code: 'var mermaid = {};' }),
}));
/**
 * Jest moves `jest.mock` above the other code and lets its factories use outer variables only if
 * their names begin with "mock".
 */
const mockPage = jest.fn();
jest.mock('@/services/device/pages/SandboxedPage', () => ({
  SandboxedPage: (props: SandboxedPageProps) => mockPage(props) ?? null,
}));
beforeEach(() => mockPage.mockClear());

const show = (code: string, isStreaming = false) =>
  renderUi(<ChatMermaidBlock code={code} isStreaming={isStreaming} fallback={<Text>The code</Text>} />);
/**
 * The props of the latest drawing, so that messages go to the current handler.
 */
const page = (): SandboxedPageProps => mockPage.mock.lastCall[0];
const sendMessage = (message: unknown) => act(() => page().onMessage?.(JSON.stringify(message)));
const height = () => StyleSheet.flatten(screen.getByRole('img', { name: 'Diagram' }).props.style).height;

test('the frame takes the height that the page reports, within limits', async () => {
  await show('flowchart TD\nA-->B');
  // Before any message, the frame has its least height of 120. Below, 90.2 is raised to 120, 300.1
  // is rounded up to 301, the text '400' is ignored, so 301 stays, and 1000 is cut to 560.
  expect([height(), screen.queryByText('Preparing diagram…') !== null]).toEqual([120, true]);
  for (const [reported, drawn] of [
    [90.2, 120],
    [300.1, 301],
    ['400', 301],
    [1000, 560],
  ]) {
    sendMessage({ type: 'size', height: reported });
    expect(height()).toBe(drawn);
  }
  expect(screen.queryByText('Preparing diagram…')).toBeNull();
  act(() => page().onMessage?.('no JSON'));
  expect(height()).toBe(560);
});

test('a diagram that was drawn before appears at once', async () => {
  // The cache outlives the unmounting. This diagram differs from the one in the test above, so it
  // can't profit from that test.
  const first = await show('flowchart TD\nB-->C');
  sendMessage({ type: 'size', height: 300, svg: '<svg>drawn</svg>' });
  first.unmount();
  mockPage.mockClear();
  await show('flowchart TD\nB-->C');
  expect([height(), screen.queryByText('Preparing diagram…')]).toEqual([300, null]);
  expect(page().html).toContain('drawn');
  expect(page().html).not.toContain('var mermaid');
});

test('a diagram that can’t be drawn is shown as code, and stays so', async () => {
  await show('flowchart');
  // Kept from before the failure, because a late message can still reach the old handler and must
  // not bring the diagram back.
  const { onMessage } = page();
  sendMessage({ type: 'error' });
  act(() => onMessage?.('{"type":"size","height":300}'));
  expect(screen.getByText('The code')).toBeOnTheScreen();
});

// The limit itself still counts as a diagram; one character more doesn't.
test.each([
  ['white space', ' \n', true],
  ['20,000 characters', 'x'.repeat(20_000), false],
  ['20,001 characters', 'x'.repeat(20_001), true],
])('a block of %s is shown as code: %s', async (_, code, isCode) => {
  await show(code);
  expect(screen.queryByText('The code') !== null).toBe(isCode);
});

test('no page is loaded while the diagram is still arriving', async () => {
  await show('flowchart TD', true);
  expect(screen.getByText('Preparing diagram…')).toBeOnTheScreen();
  expect(mockPage).not.toHaveBeenCalled();
});

test('no text of a diagram can close the script that contains it', async () => {
  // Written as escapes, the brackets can't end the script element for the HTML parser, while
  // JavaScript still reads the same text.
  await show('</script><script>evil()</script>\u2028&');
  expect(page().html).toContain(
    '"\\u003c/script\\u003e\\u003cscript\\u003eevil()\\u003c/script\\u003e\\u2028\\u0026"',
  );
});
