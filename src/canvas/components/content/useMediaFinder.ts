import { useState } from 'react';
import { createMediaFinder } from '@/canvas/data/pages/canvasMedia';
import { mediaBaseUrl } from '@/services/links/links';
import { useAuth } from '@/services/session/AuthProvider';

/** Returns a function that finds the URL under which a document can show a picture. */
export function useMediaFinder(chatId: string | null, artifactToken: string | null) {
  const userId = useAuth().session?.user.id;
  const access = JSON.stringify([chatId, artifactToken, userId]);
  const create = () => ({
    access,
    find: createMediaFinder({ chatId, artifactToken, baseUrl: mediaBaseUrl() }),
  });
  const [finder, setFinder] = useState(create);
  if (finder.access !== access) setFinder(create());
  return finder.find;
}
