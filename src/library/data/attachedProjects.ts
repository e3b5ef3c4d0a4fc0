/*
 * Loads the projects attached to a chat and checks the answer first: one entry with a bad `id` or
 * `is_primary` rejects the whole list, while an unusable title or site only becomes null.
 */
import { callApi } from '@/services/callApi';
import { asRecord, asText } from '@/services/parse';
import { apiPath } from '@/services/requests';

/** A library project that is attached to a chat. */
export type AttachedProject = {
  id: string;
  title: string | null;
  is_primary: boolean;
  site: { url: string } | null;
};

/**
 * A site without a status counts as live, but one whose status is null doesn't, as the default
 * only replaces `undefined`.
 */
function readSite(site: unknown) {
  const { url, status = 'live' } = asRecord(site);
  return status === 'live' && typeof url === 'string' && /^https?:\/\//i.test(url) ? { url } : null;
}

export async function listAttachedLibraryProjects(
  chatId: string,
  signal?: AbortSignal,
): Promise<AttachedProject[]> {
  const { projects } = await callApi(apiPath`chats/${chatId}/project-links`, {
    signal,
    fallbackMessage: 'Projects could not be loaded. Please retry.',
  });
  const unreadable = new Error('Attached projects could not be loaded. Please retry.');
  if (!Array.isArray(projects)) throw unreadable;
  return projects.map(asRecord).map(({ id, title, is_primary, site }) => {
    if (typeof id !== 'string' || typeof is_primary !== 'boolean') throw unreadable;
    return { id, is_primary, title: asText(title), site: readSite(site) };
  });
}
