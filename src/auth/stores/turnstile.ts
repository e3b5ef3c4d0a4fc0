import { createStore } from '@/services/createStore';
import type { CallPage } from '@/services/device/pages/SandboxedPage.types';
import { asRecord, asText, parseJson } from '@/services/parse';
import { withRequestDeadline } from '@/services/requests';

const READY_TIMEOUT_MS = 4000;
const TOKEN_TIMEOUT_MS = 15_000;

/** Gets tokens from the captcha's widget (Turnstile), which data/turnstilePage.ts sets up. */
export function createTurnstile() {
  let callPage: CallPage | null = null;
  /** Whether the user has to do something in the widget. */
  const isInteractive = createStore(false);
  let resolveToken: ((token: string | null) => void) | undefined;
  let reportReady = () => {};
  const ready = new Promise<void>((resolve) => {
    reportReady = resolve;
  });

  function finishRequest(token: string | null) {
    isInteractive.set(false);
    resolveToken?.(token);
    resolveToken = undefined;
  }

  return {
    isInteractive,
    connectPage(call: CallPage | null) {
      callPage = call;
    },

    handleMessage(message: string) {
      const { type, token } = asRecord(parseJson(message));
      if (type === 'ready') reportReady();
      else if (type === 'interactive') isInteractive.set(true);
      else if (type === 'interactive-done') isInteractive.set(false);
      else if (type) finishRequest(type === 'token' ? asText(token) : null);
    },

    /** Called when the user dismisses the captcha, or when its page is removed. */
    cancel: () => finishRequest(null),

    /**
     * Only one request may run at a time. Resolves to null after a failure: the service then decides without a token.
     */
    async getToken(): Promise<string | null> {
      const isReady = await withRequestDeadline(() => ready, READY_TIMEOUT_MS).then(
        () => true,
        () => false,
      );
      if (!isReady) return null;

      const token = await new Promise<string | null>((resolve) => {
        resolveToken = resolve;
        // A later request has its own time limit.
        setTimeout(() => resolveToken === resolve && finishRequest(null), TOKEN_TIMEOUT_MS);
        callPage?.('__turnstileExecute');
      });
      callPage?.('__turnstileReset');
      return token;
    },
  };
}
