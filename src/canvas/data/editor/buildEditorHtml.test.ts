/** @jest-environment jsdom */
import { buildEditorHtml } from './buildEditorHtml';

test('a page whose script didn’t come says so at once, and only then', () => {
  const postMessage = jest.fn();
  Object.assign(window, { ReactNativeWebView: { postMessage } });
  document.write(buildEditorHtml({ code: '' }));
  expect(postMessage).toHaveBeenCalledWith(expect.stringContaining('"type":"error"'));

  postMessage.mockClear();
  document.write(buildEditorHtml({ code: 'window.__canvasEditorBridge = () => {};' }));
  expect(postMessage).not.toHaveBeenCalled();
});
