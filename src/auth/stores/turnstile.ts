import { createStore } from '@/services/createStore';
import type { CallPage } from '@/services/device/pages/SandboxedPage.types';
import { asRecord, asText, parseJson } from '@/services/parse';
import { withRequestDeadline } from '@/services/requests';

const READY_WITHIN_MS = 4000;
const ANSWER_WITHIN_MS = 15_000;

/** Gets captcha tokens from the widget, which runs on a page of its own: data/turnstilePage.ts. */
export function createTurnstile() {
  let callPage: CallPage | null = null;
  /** Whether the user has to do something in the widget. */
  const isInteractive = createStore(false);
  let answer: ((token: string | null) => void) | undefined;
  let markReady = () => {};
  const ready = new Promise<void>((resolve) => {
    markReady = resolve;
  });

  function settle(token: string | null) {
    isInteractive.set(false);
    answer?.(token);
    answer = undefined;
  }

  return {
    isInteractive,
    connectPage(call: CallPage | null) {
      callPage = call;
    },

    /** Handles the messages of the page. */
    receive(message: string) {
      const { type, token } = asRecord(parseJson(message));
      if (type === 'ready') markReady();
      else if (type === 'interactive') isInteractive.set(true);
      else if (type === 'interactive-done') isInteractive.set(false);
      else if (type) settle(type === 'token' ? asText(token) : null);
    },

    /** Ends a request without a token, because the user has dismissed the captcha or the screen was closed. */
    cancel: () => settle(null),

    /**
     * Requests a token. Only one request may run at a time. Resolves to null if there is no token: the service then
     * decides without one.
     */
    async getToken(): Promise<string | null> {
      const isReady = await withRequestDeadline(() => ready, READY_WITHIN_MS).then(
        () => true,
        () => false,
      );
      if (!isReady) return null;

      const token = await new Promise<string | null>((resolve) => {
        answer = resolve;
        setTimeout(() => answer === resolve && settle(null), ANSWER_WITHIN_MS);
        callPage?.('__turnstileExecute');
      });
      callPage?.('__turnstileReset');
      return token;
    },
  };
}
