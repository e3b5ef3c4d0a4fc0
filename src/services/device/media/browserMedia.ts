import { useEffect, useEffectEvent, useState } from 'react';
import { safeBlobUrl } from '../files/browserFiles';

type Source = { uri: string; headers?: Record<string, string>; cacheKey?: string };
type SharedMedia = {
  address: Promise<string>;
  users: number;
  /** Called whenever a part arrives. */
  progressListeners: Set<() => void>;
  /** When the latest part arrived. Null once all have. */
  lastPartAt: number | null;
  expiryTimer?: ReturnType<typeof setTimeout>;
};

/** How long fetched media is kept after its last use. */
const KEEP_MS = 60_000;
/** If nothing arrives for this long, the next component that needs the media requests it again. */
const HANGS_AFTER_MS = 10_000;

const sharedMedia = new Map<string, SharedMedia>();

const keyOf = ({ uri, headers, cacheKey }: Source) => cacheKey ?? `${uri} ${headers?.Authorization}`;

/**
 * Fetches protected media, because a browser's media elements can't send the headers that it needs. Components that
 * show the same media share one request. Call `release` after use.
 */
export function fetchSharedMedia(source: Source, onProgress = () => {}) {
  const key = keyOf(source);
  const media = sharedMedia.get(key) ?? startFetching(source);
  sharedMedia.set(key, media);
  media.users += 1;
  media.progressListeners.add(onProgress);
  clearTimeout(media.expiryTimer);

  const forget = () => {
    if (sharedMedia.get(key) === media) sharedMedia.delete(key);
  };
  media.address.catch(forget);
  return {
    address: media.address,
    release() {
      media.progressListeners.delete(onProgress);
      media.users -= 1;
      if (media.users > 0) return;
      const drop = () => {
        forget();
        media.address.then(URL.revokeObjectURL, () => {});
      };
      if (media.lastPartAt !== null && Date.now() - media.lastPartAt > HANGS_AFTER_MS) drop();
      else media.expiryTimer = setTimeout(drop, KEEP_MS);
    },
  };
}

function startFetching(source: Source): SharedMedia {
  const address = fetchMedia(source, () => {
    media.lastPartAt = Date.now();
    for (const report of media.progressListeners) report();
  });
  const media: SharedMedia = { address, users: 0, progressListeners: new Set(), lastPartAt: Date.now() };
  const finish = () => {
    media.lastPartAt = null;
  };
  address.then(finish, finish);
  return media;
}

async function fetchMedia({ uri, headers }: Source, onProgress: () => void) {
  const response = await fetch(uri, { headers, cache: 'no-store' });
  if (!response.ok) throw new Error(`The media was answered with ${response.status}`);
  const watcher = new TransformStream<Uint8Array<ArrayBuffer>, Uint8Array<ArrayBuffer>>({
    transform(part, output) {
      onProgress();
      output.enqueue(part);
    },
  });
  return safeBlobUrl(await new Response(response.body?.pipeThrough(watcher), response).blob());
}

/** Returns the address for a browser's media element. Undefined until protected media has been fetched. */
export function useMediaAddress(
  source: Source | null,
  onError: (error: Error) => void,
  onProgress = () => {},
) {
  const key = source?.headers ? keyOf(source) : null;
  const [fetched, setFetched] = useState<{ key: string; address: string } | null>(null);
  const fetchSource = useEffectEvent(() => source && fetchSharedMedia(source, onProgress));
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

/**
 * Calls `listener` once the media can be played. Usually, its metadata has arrived by then. But on phones that save data
 * or have little memory, Chrome loads nothing before `play`: then it sends `suspend` without an earlier `progress`.
 * Returns a function that stops waiting.
 */
export function whenPlayable(media: HTMLMediaElement, listener: () => void) {
  const waiting = new AbortController();
  let isArriving = false;
  const handle = ({ type }: Event) => {
    if (type === 'progress') isArriving = true;
    else if (type === 'loadedmetadata' || !isArriving) {
      waiting.abort();
      listener();
    }
  };
  for (const type of ['progress', 'suspend', 'loadedmetadata'])
    media.addEventListener(type, handle, { signal: waiting.signal });
  return () => waiting.abort();
}

/**
 * Ignores that browsers refuse to play sound before the user's first press, and that a pause aborts `play`. If the media
 * can't be loaded, the element's `error` event reports that.
 */
export async function playIfAllowed(media: HTMLMediaElement | null) {
  try {
    await media?.play();
  } catch (error) {
    const isExpected = error instanceof DOMException && /^(?:NotAllowed|Abort)Error$/.test(error.name);
    if (!isExpected && !media?.error) throw error;
  }
}
