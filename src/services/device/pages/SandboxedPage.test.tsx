import { act } from '@testing-library/react-native';
import type { WebViewProps } from 'react-native-webview';
import { renderUi } from '@/testing/renderUi';
import { SandboxedPage } from './SandboxedPage';

const mockWebView = jest.fn();
jest.mock('./webView', () => ({ WebView: (props: WebViewProps) => mockWebView(props) ?? null }));

type Call = (event: object) => unknown;
const webView = (): Record<'onTouchStart' | 'onShouldStartLoadWithRequest' | 'onMessage', Call> =>
  mockWebView.mock.lastCall[0];

test('a page opens one link for each touch', async () => {
  const opened: string[] = [];
  await renderUi(<SandboxedPage title="Page" html="" onLink={(url) => opened.push(url)} />);
  const follow = (url: string) =>
    act(async () => void webView().onShouldStartLoadWithRequest({ url, isTopFrame: true }));
  await follow('https://a.example');
  webView().onTouchStart({});
  await follow('https://b.example');
  await follow('https://c.example');
  expect(opened).toEqual(['https://b.example']);
});

test('a page that floods the app with messages is taken away', async () => {
  const [onMessage, onFailure] = [jest.fn(), jest.fn()];
  await renderUi(<SandboxedPage title="Page" html="" onMessage={onMessage} onFailure={onFailure} />);
  const say = () => webView().onMessage({ nativeEvent: { data: 'x' } });
  for (let count = 0; count < 5000; count++) say();
  expect(onFailure).not.toHaveBeenCalled();
  say();
  expect([onMessage.mock.calls.length, onFailure.mock.calls.length]).toEqual([5000, 1]);
});
