import { useState } from 'react';
import { useStore } from '@/services/createStore';
import type { MediaSource } from '@/services/links/links';
import { useProtectedMedia } from '@/services/links/useProtectedMedia';
import { createImageRenewals } from '../stores/imageRenewals';

export type PrivateImages = ReturnType<typeof usePrivateImages>;

/** The images of one view. A private one whose link has expired comes back by a new one, for the chat's owner. */
export function usePrivateImages(chatId?: string | null) {
  const { sourceFor, cachePolicyFor, accountKey } = useProtectedMedia();
  const [renewals] = useState(createImageRenewals);
  const states = useStore(renewals.images);

  return {
    hasFailed: (url: string) => states[url]?.phase === 'failed',
    reportFailure: (url: string) => renewals.reportFailure(url, chatId),
    retry: (url: string) => renewals.retry(url, chatId),

    renewedSourceOf(url: string): MediaSource | null {
      const state = states[url];
      return state?.phase === 'renewed' ? state.source : null;
    },
    /** `preview` stands in for the image until a new link takes the place of both. */
    sourceOf(url: string, preview = url): MediaSource | null {
      const state = states[url];
      return state?.phase === 'renewed' ? state.source : sourceFor(preview);
    },
    cachePolicyOf(url: string) {
      const state = states[url];
      return cachePolicyFor(state?.phase === 'renewed' ? state.source.uri : url);
    },
    /** Never the same for two accounts, nor for two attempts. */
    keyOf: (url: string) => `${accountKey}:${url}`,
    attemptOf: (url: string) => states[url]?.reloads ?? 0,
  };
}
