/*
 * Tests the bridge without a web page: `post` plays the page's messages, and `sent` collects what
 * the bridge answers. Nothing reaches `sent` before a "ready" message, so the tests of later
 * traffic post one first and then empty `sent`.
 */
import { newPictures } from '@/canvas/data/workspace/newPictures';
import { createEditorBridge } from './editorBridge';
import type { EditorSettings } from './editorMessages';

/**
 * Tests spread this object, so `theme` remains the same object. The bridge compares it by
 * identity, and a copy would cause a "setTheme" message.
 */
const settings = { value: 'a', editable: true, theme: {}, locale: 'en', direction: 'ltr' } as EditorSettings;

function openEditor() {
  const bridge = createEditorBridge(settings);
  const sent: { type: string; value?: string }[] = [];
  const onChange = jest.fn();
  bridge.connect((json) => sent.push(JSON.parse(json)));
  return {
    bridge,
    sent,
    onChange,
    post: (message: object) => bridge.receive(JSON.stringify(message), { onChange }),
  };
}

test('a page that gets ready receives the latest settings, then the queued commands', () => {
  const { bridge, sent, post } = openEditor();
  bridge.focus();
  bridge.update({ ...settings, value: 'b' });
  bridge.executeCommand('bold');
  expect(sent).toEqual([]);
  post({ type: 'ready' });
  // The last three repeat settings that "init" already contained. There is no "setValue", because
  // the text counts as unchanged.
  expect(sent.map(({ type }) => type)).toEqual([
    'init',
    'focus',
    'command',
    'setEditable',
    'setTheme',
    'setLocale',
  ]);
  expect(sent[0]?.value).toBe('b');
});

test('typed text is never sent back to the page, even while the host’s text is older', () => {
  const { bridge, sent, post, onChange } = openEditor();
  post({ type: 'ready' });
  sent.length = 0;
  post({ type: 'change', value: 'ab' });
  // "a" equals the previous setting and "ab" equals the page's own text, so neither is sent. Only
  // "restored" differs from both.
  for (const value of ['a', 'ab', 'restored']) bridge.update({ ...settings, value });
  expect([onChange.mock.calls, sent]).toEqual([[['ab']], [{ type: 'setValue', value: 'restored' }]]);
});

test('the URL of a pasted picture doesn’t reset the page’s undo history', () => {
  const { bridge, sent, post } = openEditor();
  post({ type: 'ready' });
  post({ type: 'change', value: '![](pasted:1)' });
  sent.length = 0;
  // Has to come before the update: the bridge puts this URL into the page's text and then finds it
  // equal to the new value.
  newPictures.set(new Map([['pasted:1', 'https://a.example']]));
  bridge.update({ ...settings, value: '![](https://a.example)' });
  expect(sent).toEqual([]);
});

test('a reloaded page gets the text that was typed last, and its cursor', () => {
  const { sent, post } = openEditor();
  post({ type: 'ready' });
  post({ type: 'change', value: 'ab' });
  post({ type: 'cursor', cursor: 3 });
  sent.length = 0;
  post({ type: 'ready' });
  // Both "init" and "setValue" carry a value, so a single entry also shows that no older text
  // follows.
  expect(sent.filter(({ value }) => value !== undefined)).toEqual([
    expect.objectContaining({ type: 'init', value: 'ab', cursor: 3 }),
  ]);
});

test('only a page that isn’t ready after 15 seconds times out', () => {
  jest.useFakeTimers();
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const [silent, ready] = [openEditor(), openEditor()];
  const givenUp: string[] = [];
  silent.bridge.awaitReady(() => givenUp.push('silent'));
  ready.bridge.awaitReady(() => givenUp.push('ready'));
  // One millisecond short of the limit. The timer of the ready page still fires, but finds that
  // the page has a text and does nothing.
  jest.advanceTimersByTime(14_999);
  ready.post({ type: 'ready' });
  expect(givenUp).toEqual([]);
  jest.advanceTimersByTime(1);
  expect(givenUp).toEqual(['silent']);
  jest.useRealTimers();
});
