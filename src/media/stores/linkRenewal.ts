import type { ProtectedMediaAccess } from '@/services/links/links';
import { getCurrentSession } from '@/services/session/session';
import { fetchResignedUrl, shouldAttemptResign, sourceRefreshDue, UNREFRESHED } from '../data/privateLinks';

export type PlayedFile = { url: string; chatId?: string | null };

/** Only for the owner of its chat does the service sign a new link. */
export const canRenewLink = ({ url, chatId }: PlayedFile) => Boolean(chatId) && shouldAttemptResign(url);

/** Null when there is none, or when nobody wants it any more. */
export async function askForLink({ url, chatId }: PlayedFile, isWanted = () => true) {
  try {
    const session = await getCurrentSession();
    return isWanted() ? await fetchResignedUrl(chatId, url, session?.access_token) : null;
  } catch (error) {
    console.error('[media] link refresh failed', error);
    return null;
  }
}

/** Keeps one file playable although its link, or the token with which it is asked for, expires. */
export function createLinkRenewal(requestSourceFor: ProtectedMediaAccess['requestSourceFor']) {
  let refresh = UNREFRESHED;

  return {
    /** What may help where `link` has failed; null when nothing does, or not yet again. */
    remedyFor(file: PlayedFile, link: string, hasPlayed: boolean): 'newLink' | 'newestToken' | null {
      if (!sourceRefreshDue(refresh)) return null;
      if (canRenewLink(file)) return 'newLink';
      // A token that has just been refused isn't sent again; one that had worked may have expired.
      return hasPlayed && requestSourceFor(link)?.headers ? 'newestToken' : null;
    },

    async renewLink(file: PlayedFile, isWanted: () => boolean) {
      refresh = { ...refresh, count: refresh.count + 1 };
      const link = await askForLink(file, isWanted);
      if (link && isWanted()) refresh = { ...refresh, mintedAt: Date.now(), uri: link };
      return link;
    },

    /** Whoever asks for the file again does so with the newest. */
    noteNewToken() {
      refresh = { count: refresh.count + 1, mintedAt: Date.now(), uri: null };
    },

    hasTried: () => refresh.count > 0,

    /** The user asks again: everything may be tried once more. */
    startOver() {
      refresh = UNREFRESHED;
    },
  };
}
