import { createStore } from '@/services/createStore';
import type { MediaSource } from '@/services/links/links';
import { getCurrentSession } from '@/services/session/session';
import { resolveOwnerImageSource, shouldAttemptResign } from '../data/privateLinks';

export type ImageState =
  { phase: 'original' | 'renewing' | 'failed' } | { phase: 'renewed'; source: MediaSource };

/** `reloads` counts how often the user has pressed "Retry". */
type Images = Record<string, ImageState & { reloads: number }>;

const ORIGINAL = { phase: 'original', reloads: 0 } as const;

/**
 * Tracks how the images of one view load, by their URL: original → renewing → renewed, or failed. An image that fails
 * gets a new link once, even if several components show it.
 */
export function createImageRenewals() {
  const images = createStore<Images>({});
  const stateOf = (url: string) => images.snapshot()[url] ?? ORIGINAL;
  const change = (url: string, state: ImageState, reloads = stateOf(url).reloads) =>
    images.set((current) => ({ ...current, [url]: { ...state, reloads } }));

  /** Requests a new link for the image. If it can't have one, the image enters `phaseOtherwise`. */
  function renewOr(phaseOtherwise: 'original' | 'failed', url: string, chatId?: string | null) {
    if (!chatId || !shouldAttemptResign(url)) return change(url, { phase: phaseOtherwise });
    change(url, { phase: 'renewing' });
    const { reloads } = stateOf(url);
    getCurrentSession()
      .then((session) => resolveOwnerImageSource(chatId, url, session))
      .catch(() => null)
      .then((source) => {
        // The user may have pressed "Retry" meanwhile.
        if (stateOf(url).reloads !== reloads) return;
        change(url, source ? { phase: 'renewed', source } : { phase: 'failed' });
      });
  }

  return {
    images,
    reportFailure(url: string, chatId?: string | null) {
      const { phase } = stateOf(url);
      if (phase === 'original') renewOr('failed', url, chatId);
      // Other components with the old link report the same failure during the renewal. Those reports are ignored.
      else if (phase === 'renewed') change(url, { phase: 'failed' });
    },
    retry(url: string, chatId?: string | null) {
      change(url, { phase: 'original' }, stateOf(url).reloads + 1);
      renewOr('original', url, chatId);
    },
  };
}
