import { hydrateCanvasMedia } from '@/canvas/data/pages/canvasMedia';
import { mediaBaseUrl } from '@/services/links/links';
import { useAuth } from '@/services/session/AuthProvider';

/** Gives a text with the bytes of its private media in place of their links. */
export function useMediaFetcher(chatId: string | null, artifactToken: string | null) {
  const { session } = useAuth();
  const baseUrl = mediaBaseUrl();
  return async (text: string, signal?: AbortSignal) =>
    session && baseUrl
      ? hydrateCanvasMedia(text, {
          chatId,
          artifactToken,
          baseUrl,
          accessToken: session.access_token,
          signal: signal ?? new AbortController().signal,
        })
      : text;
}
