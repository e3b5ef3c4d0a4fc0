import { useEffect, useEffectEvent, useState } from 'react';
import { canvasMediaReferences, maskGatedCanvasMedia } from '@/canvas/data/pages/canvasMedia';
import { mediaBaseUrl } from '@/services/links/links';
import { useAuth } from '@/services/session/AuthProvider';
import { useMediaFetcher } from './useMediaFetcher';

/**
 * The code for a preview: at once with its private media masked, and again when they have been fetched. With `askFirst`
 * only if that allows it.
 */
export function useResignedCanvasCode(
  code: string,
  chatId: string | null,
  artifactToken: string | null = null,
  askFirst?: () => Promise<boolean>,
) {
  const { session } = useAuth();
  const baseUrl = mediaBaseUrl();
  // A token that was only renewed starts no new pass.
  const access = JSON.stringify([chatId, artifactToken, session?.user.id]);
  const [hydrated, setHydrated] = useState<{ code: string; access: string; text: string }>();

  const mayHydrate = useEffectEvent(async () => {
    const hasMedia = session !== null && baseUrl !== '' && canvasMediaReferences(code, baseUrl).length > 0;
    return !hasMedia || !askFirst || askFirst();
  });
  const hydrate = useEffectEvent(useMediaFetcher(chatId, artifactToken));
  useEffect(() => {
    const pass = new AbortController();
    mayHydrate().then(async (isAllowed) => {
      if (!isAllowed || pass.signal.aborted) return;
      const text = await hydrate(code, pass.signal);
      if (!pass.signal.aborted && text !== code) setHydrated({ code, access, text });
    });
    return () => pass.abort();
  }, [code, access]);

  return hydrated?.code === code && hydrated.access === access
    ? hydrated.text
    : maskGatedCanvasMedia(code, baseUrl);
}
