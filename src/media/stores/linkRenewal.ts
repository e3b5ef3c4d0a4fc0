import type { ProtectedMediaAccess } from '@/services/links/links';
import { getCurrentSession } from '@/services/session/session';
import { fetchResignedUrl, shouldAttemptResign, sourceRefreshDue, UNREFRESHED } from '../data/privateLinks';

export type PlayedFile = { url: string; chatId?: string | null };

/** The service gives new links only to the chat's owner. */
export const canRenewLink = ({ url, chatId }: PlayedFile) => Boolean(chatId) && shouldAttemptResign(url);

/** Resolves to null if there is no new link, or if `isStillNeeded` returns false before the request. */
export async function requestNewLink({ url, chatId }: PlayedFile, isStillNeeded = () => true) {
  try {
    const session = await getCurrentSession();
    return isStillNeeded() ? await fetchResignedUrl(chatId, url, session?.access_token) : null;
  } catch (error) {
    console.error('[media] link refresh failed', error);
    return null;
  }
}

/** Keeps a file playable when its link expires, or the user's token. */
export function createLinkRenewal(requestSourceFor: ProtectedMediaAccess['requestSourceFor']) {
  /** `sourceRefreshDue` allows the next renewal only when the last one has nearly expired. */
  let renewals = UNREFRESHED;

  return {
    /** Returns what to renew after a link has failed, or null if that wouldn't help. */
    remedyFor(file: PlayedFile, failedLink: string, hasPlayed: boolean): 'newLink' | 'newestToken' | null {
      if (!sourceRefreshDue(renewals)) return null;
      if (canRenewLink(file)) return 'newLink';
      // Sources with headers are requested with the user's token. It was new at first, so it can only have expired if
      // the file has already played.
      return hasPlayed && requestSourceFor(failedLink)?.headers ? 'newestToken' : null;
    },

    async renewLink(file: PlayedFile, isStillNeeded: () => boolean) {
      renewals = { ...renewals, count: renewals.count + 1 };
      const link = await requestNewLink(file, isStillNeeded);
      if (link && isStillNeeded()) renewals = { ...renewals, mintedAt: Date.now(), uri: link };
      return link;
    },

    /** Call this before requesting the file with the newest token. */
    noteNewToken() {
      renewals = { count: renewals.count + 1, mintedAt: Date.now(), uri: null };
    },

    hasRenewed: () => renewals.count > 0,

    /** Call this when the user retries, so that everything may be renewed again. */
    startOver() {
      renewals = UNREFRESHED;
    },
  };
}
