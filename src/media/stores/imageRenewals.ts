import { createStore } from '@/services/createStore';
import type { MediaSource } from '@/services/links/links';
import { getCurrentSession } from '@/services/session/session';
import { resolveOwnerImageSource, shouldAttemptResign } from '../data/privateLinks';

export type ImageState =
  { phase: 'original' | 'renewing' | 'failed' } | { phase: 'renewed'; source: MediaSource };

/** `reloads` counts the retries, by the user or when the device is back online. Each loads the image again. */
type Images = Record<string, ImageState & { reloads: number }>;

const ORIGINAL = { phase: 'original', reloads: 0 } as const;

/**
 * How the images of one view load: original → renewing → renewed, or failed. A failed image gets a new link once, even
 * if several components show it.
 */
export function createImageRenewals() {
  const images = createStore<Images>({});
  const stateOf = (url: string) => images.snapshot()[url] ?? ORIGINAL;
  const change = (url: string, state: ImageState, reloads = stateOf(url).reloads) =>
    images.set((current) => ({ ...current, [url]: { ...state, reloads } }));

  /** Requests a new link for the image. If it can't have one, its phase becomes `phaseIfImpossible`. */
  function renewLink(phaseIfImpossible: 'original' | 'failed', url: string, chatId?: string | null) {
    if (!chatId || !shouldAttemptResign(url)) return change(url, { phase: phaseIfImpossible });
    change(url, { phase: 'renewing' });
    const { reloads } = stateOf(url);
    getCurrentSession()
      .then((session) => resolveOwnerImageSource(chatId, url, session))
      .catch(() => null)
      .then((source) => {
        // A retry may have begun meanwhile.
        if (stateOf(url).reloads !== reloads) return;
        change(url, source ? { phase: 'renewed', source } : { phase: 'failed' });
      });
  }

  function retry(url: string, chatId?: string | null) {
    change(url, { phase: 'original' }, stateOf(url).reloads + 1);
    renewLink('original', url, chatId);
  }

  return {
    images,
    reportFailure(url: string, chatId?: string | null) {
      const { phase } = stateOf(url);
      if (phase === 'original') renewLink('failed', url, chatId);
      // During the renewal, other components report the same failure, which is ignored.
      else if (phase === 'renewed') change(url, { phase: 'failed' });
    },
    retry,
    retryFailed(chatId?: string | null) {
      for (const [url, { phase }] of Object.entries(images.snapshot()))
        if (phase === 'failed') retry(url, chatId);
    },
  };
}
