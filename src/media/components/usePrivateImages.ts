import { useEffect, useState } from 'react';
import { useStore } from '@/services/createStore';
import type { MediaSource } from '@/services/links/links';
import { useProtectedMedia } from '@/services/links/useProtectedMedia';
import { onBackOnline } from '@/services/useNetworkStatus';
import { createImageRenewals } from '../stores/imageRenewals';

export type PrivateImages = ReturnType<typeof usePrivateImages>;

/** Loads a view's images. If a link has expired, requests a new one, which only the chat's owner gets. */
export function usePrivateImages(chatId?: string | null) {
  const { sourceFor, cachePolicyFor, accountKey } = useProtectedMedia();
  const [renewals] = useState(createImageRenewals);
  const states = useStore(renewals.images);
  useEffect(() => onBackOnline(() => renewals.retryFailed(chatId)), [renewals, chatId]);

  return {
    chatId,
    hasFailed: (url: string) => states[url]?.phase === 'failed',
    reportFailure: (url: string) => renewals.reportFailure(url, chatId),
    retry: (url: string) => renewals.retry(url, chatId),

    renewedSourceOf(url: string): MediaSource | null {
      const state = states[url];
      return state?.phase === 'renewed' ? state.source : null;
    },
    /** Returns the source of `preview`, or the image's renewed link. */
    sourceOf(url: string, preview = url): MediaSource | null {
      const state = states[url];
      return state?.phase === 'renewed' ? state.source : sourceFor(preview);
    },
    cachePolicyOf(url: string) {
      const state = states[url];
      return cachePolicyFor(state?.phase === 'renewed' ? state.source.uri : url);
    },
    /** Differs between accounts, so that none sees another's image. */
    recyclingKeyOf: (url: string) => `${accountKey}:${url}`,
    /** Changes with each retry, to load the image again. */
    attemptOf: (url: string) => states[url]?.reloads ?? 0,
  };
}
