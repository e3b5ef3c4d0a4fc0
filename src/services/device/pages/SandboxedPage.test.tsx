/*
 * Tests how the two page components treat links, messages and restarts, with a mock in place of
 * the native web view. The mock keeps the props of each render, so a test plays the web view's
 * part by calling the latest handlers itself. It also counts mounts, because a restarted page
 * shows up as a new mount. Both mocks are shared by the tests, so a test that counts mounts clears
 * that count first.
 */
import { act } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { AppState } from 'react-native';
import type { WebViewProps } from 'react-native-webview';
import { renderUi } from '@/testing/renderUi';
import { ForeignPage } from './ForeignPage';
import { SandboxedPage } from './SandboxedPage';

const mockWebView = jest.fn();
const mockLoad = jest.fn();
// Jest moves this call above the imports, so the factory may only use outer variables whose names
// start with `mock`, and has to require React itself.
jest.mock('./webView', () => ({
  WebView(props: WebViewProps) {
    const { useEffect } = jest.requireActual('react');
    // The empty list makes this run once for each mount, not at each render, so only a new `key`
    // raises the count.
    useEffect(() => void mockLoad(), []);
    return mockWebView(props) ?? null;
  },
}));

type Call = (event: object) => unknown;
/**
 * Reads the props anew at each call, because a render may have replaced the handlers.
 */
const webView = (): Record<
  | 'onTouchStart'
  | 'onShouldStartLoadWithRequest'
  | 'onMessage'
  | 'onLoadStart'
  | 'onContentProcessDidTerminate',
  Call
> => mockWebView.mock.lastCall[0];

test.each<[string, (open: (url: string) => void) => ReactElement]>([
  ['page', (open) => <SandboxedPage title="Page" html="" onLink={open} />],
  [
    'site',
    (open) => (
      <ForeignPage
        url="https://tides.example"
        title="Site"
        onLoad={() => {}}
        onError={() => {}}
        shouldLoad={(url, isByUser) => {
          isByUser().then((isAllowed) => isAllowed && open(url));
          return false;
        }}
      />
    ),
  ],
])('a %s opens one link for each touch, and can’t use the microphone or the location', async (_, draw) => {
  const opened: string[] = [];
  await renderUi(draw((url) => opened.push(url)));
  expect(mockWebView.mock.lastCall[0]).toMatchObject({
    mediaCapturePermissionGrantType: 'deny',
    geolocationEnabled: false,
  });
  const follow = (url: string) =>
    act(async () => void webView().onShouldStartLoadWithRequest({ url, isTopFrame: true }));
  // Only the second of these three links is opened: the first comes before any touch, and the
  // third finds the touch already used.
  await follow('https://a.example');
  webView().onTouchStart({});
  await follow('https://b.example');
  await follow('https://c.example');
  expect(opened).toEqual(['https://b.example']);
});

test('a page that reloads itself starts again, because an iPhone would show it empty', async () => {
  mockLoad.mockClear();
  Object.assign(AppState, { currentState: 'active' });
  await renderUi(<SandboxedPage title="Page" html="" />);
  const request = { url: 'about:blank', isTopFrame: true };
  expect(webView().onShouldStartLoadWithRequest({ ...request, navigationType: 'other' })).toBe(true);
  // The load is refused, and the restart mounts a second web view in its place, hence two loads.
  await act(async () =>
    expect(webView().onShouldStartLoadWithRequest({ ...request, navigationType: 'reload' })).toBe(false),
  );
  expect(mockLoad).toHaveBeenCalledTimes(2);
});

test('a page that floods the app with messages is removed', async () => {
  const [onMessage, onFailure] = [jest.fn(), jest.fn()];
  await renderUi(<SandboxedPage title="Page" html="" onMessage={onMessage} onFailure={onFailure} />);
  const say = () => webView().onMessage({ nativeEvent: { data: 'x' } });
  for (let count = 0; count < 5000; count++) say();
  expect(onFailure).not.toHaveBeenCalled();
  // Message 5001 is the first one over the limit: it is reported as a failure and doesn't reach
  // `onMessage`.
  say();
  expect([onMessage.mock.calls.length, onFailure.mock.calls.length]).toEqual([5000, 1]);
});

test('a page is reloaded when it has gone elsewhere or the system has ended it, and fails if it can’t run', async () => {
  mockLoad.mockClear();
  Object.assign(AppState, { currentState: 'active' });
  const onFailure = jest.fn();
  await renderUi(<SandboxedPage title="Page" html="" onFailure={onFailure} />);
  const start = (url: string) => act(async () => void webView().onLoadStart({ nativeEvent: { url } }));
  const end = () => act(async () => void webView().onContentProcessDidTerminate({ nativeEvent: {} }));
  // This is the page's own address, so the count stays at 1. The next two steps, another address
  // and an ended page, each add a mount.
  await start('about:blank');
  expect(mockLoad).toHaveBeenCalledTimes(1);
  await start('https://tides.example/');
  await end();
  expect([mockLoad.mock.calls.length, onFailure.mock.calls.length]).toEqual([3, 0]);
  // Ended again right after a restart, the page fails instead of loading a fourth time.
  await end();
  expect([mockLoad.mock.calls.length, onFailure.mock.calls.length]).toEqual([3, 1]);

  await renderUi(
    <ForeignPage url="https://tides.example" title="Site" onLoad={() => {}} onError={onFailure} />,
  );
  // A foreign page may change its address, so the 5 loads are the 3 from above, its first mount
  // and the restart after `end`.
  await start('https://tides.example/today');
  await end();
  expect([mockLoad.mock.calls.length, onFailure.mock.calls.length]).toEqual([5, 1]);
  await end();
  expect([mockLoad.mock.calls.length, onFailure.mock.calls.length]).toEqual([5, 2]);
});
