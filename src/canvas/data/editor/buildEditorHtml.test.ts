/** @jest-environment jsdom */
import { buildEditorHtml } from './buildEditorHtml';

test('the page reports at once if its script is missing', () => {
  const postMessage = jest.fn();
  Object.assign(window, { ReactNativeWebView: { postMessage } });
  // Empty code leaves `window.__canvasEditorBridge` unset, so the page's second script posts the
  // error while the page is being written.
  document.write(buildEditorHtml({ code: '' }));
  expect(postMessage).toHaveBeenCalledWith(expect.stringContaining('"type":"error"'));

  postMessage.mockClear();
  document.write(buildEditorHtml({ code: 'window.__canvasEditorBridge = () => {};' }));
  expect(postMessage).not.toHaveBeenCalled();
});
