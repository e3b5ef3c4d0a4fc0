import { useEffect, useEffectEvent, useState } from 'react';
import { safeBlobUrl } from '../files/browserFiles';

type Source = { uri: string; headers?: Record<string, string>; cacheKey?: string };
type SharedMedia = { address: Promise<string>; users: number; expiryTimer?: ReturnType<typeof setTimeout> };

/** How long fetched media is kept after its last use. */
const KEEP_MS = 60_000;

const sharedMedia = new Map<string, SharedMedia>();

const keyOf = ({ uri, headers, cacheKey }: Source) => cacheKey ?? `${uri} ${headers?.Authorization}`;

/**
 * Fetches protected media, because a browser's media elements can't send the headers that it needs. Components that
 * show the same media share one request. Call `release` after use.
 */
export function fetchSharedMedia(source: Source) {
  const key = keyOf(source);
  const media = sharedMedia.get(key) ?? { address: fetchMedia(source), users: 0 };
  sharedMedia.set(key, media);
  media.users += 1;
  clearTimeout(media.expiryTimer);

  const forget = () => {
    if (sharedMedia.get(key) === media) sharedMedia.delete(key);
  };
  media.address.catch(forget);
  return {
    address: media.address,
    release() {
      media.users -= 1;
      if (media.users > 0) return;
      media.expiryTimer = setTimeout(() => {
        forget();
        media.address.then(URL.revokeObjectURL, () => {});
      }, KEEP_MS);
    },
  };
}

async function fetchMedia({ uri, headers }: Source) {
  const response = await fetch(uri, { headers, cache: 'no-store' });
  if (!response.ok) throw new Error(`The media was answered with ${response.status}`);
  return safeBlobUrl(await response.blob());
}

/** Returns the address for a browser's media element. Undefined until protected media has been fetched. */
export function useMediaAddress(source: Source | null, onError: (error: Error) => void) {
  const key = source?.headers ? keyOf(source) : null;
  const [fetched, setFetched] = useState<{ key: string; address: string } | null>(null);
  const fetchSource = useEffectEvent(() => source && fetchSharedMedia(source));
  const fail = useEffectEvent(onError);

  useEffect(() => {
    const media = key === null ? null : fetchSource();
    let isCurrent = true;
    media?.address.then(
      (address) => isCurrent && setFetched({ key: key ?? '', address }),
      (error) => isCurrent && fail(error),
    );
    return () => {
      isCurrent = false;
      media?.release();
    };
  }, [key]);

  if (key === null) return source?.uri;
  return fetched?.key === key ? fetched.address : undefined;
}

/** Ignores that browsers refuse to play sound before the user's first press, and that a pause aborts `play`. */
export async function playIfAllowed(media: HTMLMediaElement | null) {
  try {
    await media?.play();
  } catch (error) {
    const isExpected = error instanceof DOMException && /^(?:NotAllowed|Abort)Error$/.test(error.name);
    if (!isExpected) throw error;
  }
}
