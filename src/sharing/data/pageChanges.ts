import { hasStatus } from '@/services/apiErrors';
import { mayHaveActed } from '@/services/makeOnce';
import type { OpenPage, openPagesOf } from './openPages';
import {
  type PublishChoices,
  type PublishedArtifactLink,
  updatePublishedArtifact,
  type Visibility,
} from './publishArtifact';
import { type ChangeResult, describeFailure, type Failure } from './publishingState';

const VISIBILITY_RANK = { private: 0, unlisted: 1, public: 2 };
const narrowest = (a: Visibility, b: Visibility) => (VISIBILITY_RANK[a] < VISIBILITY_RANK[b] ? a : b);

/**
 * Returns what is certain after a change whose response was lost. The page may have its old or its new visibility, so
 * the wider one counts.
 */
const afterLostResponse = (link: PublishedArtifactLink, { visibility }: Partial<PublishChoices>) =>
  visibility && VISIBILITY_RANK[visibility] > VISIBILITY_RANK[link.visibility]
    ? { ...link, visibility }
    : link;

export const changePage = (
  token: string,
  change: Partial<PublishChoices>,
  failed: Failure,
): Promise<ChangeResult> =>
  updatePublishedArtifact(token, change).then(
    () => ({ failure: null, updateLink: (link) => ({ ...link, ...change }) }),
    (error) => ({
      failure: describeFailure(error, 'published artifact update', failed),
      updateLink: (link) => (mayHaveActed(error) ? afterLostResponse(link, change) : link),
    }),
  );

/**
 * Finds out how a choice changes the pages that were published from the artifact earlier. `found` contains them as they
 * were before the first choice. They have no sheet of their own any more, so none may be visible to more people than
 * this sheet says. If the user chooses a wider visibility again, the pages reopen, but only as far as before.
 */
export function findLimits(found: OpenPage[], open: OpenPage[], visibility: Visibility) {
  const limited = found.map((page) => ({ ...page, visibility: narrowest(page.visibility, visibility) }));
  const visibilityNow = (token: string) => open.find((page) => page.token === token)?.visibility ?? 'private';
  return {
    changed: limited.filter((page) => page.visibility !== visibilityNow(page.token)),
    isNarrowed: found.some((page) => narrowest(page.visibility, visibility) !== page.visibility),
  };
}

export async function limitPage(
  page: OpenPage,
  openPages: ReturnType<typeof openPagesOf>,
): Promise<'limited' | 'deleted' | { failure: Failure }> {
  try {
    await updatePublishedArtifact(page.token, { visibility: page.visibility });
    await openPages.note(page);
    return 'limited';
  } catch (error) {
    if (!hasStatus(error, 404))
      return { failure: describeFailure(error, 'published artifact update', 'updateVisibilityFailed') };
    await openPages.note({ ...page, visibility: 'private' });
    return 'deleted';
  }
}
