import { useEffect, useEffectEvent, useState } from 'react';
import {
  canvasMediaReferences,
  hydrateCanvasMedia,
  type MediaPlaces,
  maskGatedCanvasMedia,
} from '@/canvas/data/pages/canvasMedia';
import { mediaBaseUrl } from '@/services/links/links';
import { useAuth } from '@/services/session/AuthProvider';

/**
 * Returns a page's code with the user's private media in place of their links. Until the media are loaded, links that
 * need the user's token are masked. ("Resigned" means that the service signs expired links again.)
 */
export function useResignedCanvasCode(
  code: string,
  chatId: string | null,
  artifactToken: string | null,
  isStatic: boolean,
  refreshKey: number,
  askUser: () => Promise<boolean>,
) {
  const { session } = useAuth();
  const baseUrl = mediaBaseUrl();
  // Contains the user's id and not their token, because a renewed token would fetch everything again.
  const access = JSON.stringify([chatId, artifactToken, session?.user.id]);
  const [loaded, setLoaded] = useState<{ code: string; access: string; text: string }>();

  const loadMedia = useEffectEvent(async (signal: AbortSignal) => {
    if (!session || !baseUrl) return code;
    const countIn = (places: MediaPlaces) => canvasMediaReferences(code, baseUrl, places).length;
    const count = countIn('strings');
    if (count === 0) return code;
    // A script could send private media on, so the user is asked first, unless all links are in attributes and no
    // script runs.
    const places = isStatic && countIn('attributes') === count ? 'attributes' : 'strings';
    if (places === 'strings' && !(await askUser())) return code;
    return hydrateCanvasMedia(code, places, { chatId, artifactToken, baseUrl, signal });
  });
  useEffect(() => {
    const attempt = new AbortController();
    loadMedia(attempt.signal).then((text) => {
      // If the user has refused, the code is unchanged, and its links stay masked.
      if (!attempt.signal.aborted && text !== code) setLoaded({ code, access, text });
    });
    return () => attempt.abort();
  }, [code, access, refreshKey]);

  return loaded?.code === code && loaded.access === access
    ? loaded.text
    : maskGatedCanvasMedia(code, baseUrl);
}
