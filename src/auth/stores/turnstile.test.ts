/*
 * Drives the captcha store against the page that createTurnstilePage builds, with a fake widget in
 * place of the real one. The page's script runs in its own VM context, posts its messages to the
 * store's handleMessage, and is called back through connectPage. Each test supplies what the
 * widget does on execute, then checks the token, the interactive state or the time limits. Timers
 * are fake, so a test has to advance them itself wherever the store waits for one.
 */
import { runInNewContext } from 'node:vm';
import { createTurnstilePage } from '../data/turnstilePage';
import { createTurnstile } from './turnstile';

type WidgetOptions = {
  sitekey: string;
  callback: (token: string) => void;
  'before-interactive-callback': () => void;
  'after-interactive-callback': () => void;
  'error-callback': (code?: string) => void;
  'expired-callback': () => void;
};

/** Runs the captcha's real page with a fake widget. */
function openCaptcha(onExecute: (widget: WidgetOptions) => void) {
  const challenge = createTurnstile();
  let widget: WidgetOptions | undefined;
  const reset = jest.fn();
  const turnstile = {
    render(_container: string, options: WidgetOptions) {
      // The key contains a closing tag on purpose. Put into the page unescaped, it would end the
      // script early, and the widget would never get the same text back.
      if (options.sitekey !== '</script>') throw new Error('The key was not handed on');
      widget = options;
      return 'widget-1';
    },
    reset,
    execute: () => widget && onExecute(widget),
  };

  const page: Record<string, unknown> = { ReactNativeWebView: { postMessage: challenge.handleMessage } };
  // The lazy match stops at the first closing tag, as an HTML parser does.
  const [, script = ''] =
    /<script>(.*?)<\/script>/s.exec(createTurnstilePage('</script>', 'https://a.test')) ?? [];
  // The page's script sees the same object as its `window`, so the functions it puts there can be
  // found by name in `call`.
  runInNewContext(script, { window: page, turnstile });
  const call = (name: string) => {
    const run = page[name];
    if (typeof run === 'function') run();
  };
  challenge.connectPage(call);
  return { challenge, reset, finishLoading: () => call('__onTurnstileLoad') };
}

/**
 * Lets pending promises continue without moving the clock. getToken only registers its request
 * after it has awaited readiness, so a cancel before that would end nothing.
 */
const settle = () => jest.advanceTimersByTimeAsync(0);
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a token comes from the widget, which is then ready for the next request', async () => {
  let count = 0;
  const { challenge, reset, finishLoading } = openCaptcha((widget) => widget.callback(`token-${++count}`));
  const token = challenge.getToken();
  finishLoading();
  expect(await token).toBe('token-1');
  expect(await challenge.getToken()).toBe('token-2');
  // Each request resets the widget before and after.
  expect(reset).toHaveBeenCalledTimes(4);
});

test('the widget is visible while it needs the user, who can dismiss it', async () => {
  let widget: WidgetOptions | undefined;
  const { challenge, finishLoading } = openCaptcha((options) => {
    // Kept so that the test can fire the later events itself, one at a time.
    widget = options;
    widget['before-interactive-callback']();
  });
  finishLoading();
  const solved = challenge.getToken();
  await settle();
  expect(challenge.isInteractive.snapshot()).toBe(true);
  widget?.['after-interactive-callback']();
  expect(challenge.isInteractive.snapshot()).toBe(false);
  widget?.callback('solved');
  expect(await solved).toBe('solved');

  const dismissed = challenge.getToken();
  await settle();
  challenge.cancel();
  expect(await dismissed).toBeNull();
  expect(challenge.isInteractive.snapshot()).toBe(false);
  // An event that comes after the request has ended does nothing.
  widget?.['expired-callback']();
});

test.each<[string, (widget: WidgetOptions) => void]>([
  ['fails', (widget) => widget['error-callback']('110200')],
  [
    'breaks',
    () => {
      throw new Error('broken');
    },
  ],
])('there is no token when the widget %s', async (_, onExecute) => {
  const { challenge, finishLoading } = openCaptcha(onExecute);
  finishLoading();
  expect(await challenge.getToken()).toBeNull();
});

// The times match the two limits in createTurnstile: 4000 ms for the page to get ready, then
// 15,000 ms for a token.
test.each([
  ['the widget never loads', false, 4000],
  ['it never responds', true, 15_000],
])('a request ends when %s', async (_, isLoaded, time) => {
  const { challenge, finishLoading } = openCaptcha(() => {});
  if (isLoaded) finishLoading();
  const settled = jest.fn();
  const token = challenge.getToken().finally(settled);
  // Stops one millisecond short, at 3999 or 14,999, to prove that the request doesn't give up
  // early.
  await jest.advanceTimersByTimeAsync(time - 1);
  expect(settled).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1);
  expect(await token).toBeNull();
});
